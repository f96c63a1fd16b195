import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { RealNameModal } from '@/components/dialogs/RealNameModal';
import { DOUBLE_TAP_MS } from '@/core/doubleTap';
import type { AppNavigation } from '@/core/navigation';
import { isYounger } from '@/core/time';
import { showToast } from '@/core/toast';
import { isBluetoothConnected, sendOverBluetooth } from '@/services/ble/sendCommand';
import { commandedVin, isSwitching, SWITCHING, useVehicleLeft } from '@/services/commandedVehicle';
import { followUp, isCodeFault } from '@/services/commands/answers';
import type { Command } from '@/services/commands/command';
import { awaitAnswer } from '@/services/commands/waits';
import { authDisabled, enableControl } from '@/services/controlGuards';
import { judgeModal } from '@/services/controlTimer';
import { useFreshPlace } from '@/services/geolocation';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { InputModal } from './InputModal';
import { mayControl } from './rights';
import { SetCtrlPassModal } from './SetCtrlPassModal';

interface Options<Value> {
  /** Why it can't be done now, if so; the cloud's road asks. */
  refusal?(value: Value): string | undefined;
  /** Nobody asks whether the vehicle offers it. */
  isAlwaysOffered?: boolean;
  /** It may be pressed again while it waits, though the command itself doesn't replace the one before. */
  mayRepeat?: boolean;
}

/** How the last press ended; a new object each time, so that the button shows it each time. */
export interface Mark {
  isDone: boolean;
}

const DEMO_MS = 1000;

let lastTap: { at: number; control?: object; vin?: string; road?: string } = { at: 0 };
/**
 * However fast the vehicle answers, the second of two quick taps doesn't take the first one back. It is none when the
 * user has pressed or chosen something else in between.
 */
function isDoubleTap(control: object) {
  const { at, ...before } = lastTap;
  const now = { control, vin: commandedVin(), road: digitalKeyModel.getState().connectMode };
  lastTap = { at: Date.now(), ...now };
  const isSame = before.control === control && before.vin === now.vin && before.road === now.road;
  return isSame && isYounger(at, DOUBLE_TAP_MS);
}

/**
 * A place on a screen where a command can be pressed: a press goes over Bluetooth when the vehicle is connected, else
 * through the cloud past its gates, and keeps the control busy until the vehicle has answered. `dialogs` stands
 * anywhere beside the control. From the choice of another vehicle until it is there, a press is refused, and nothing
 * that was begun for the one before goes on.
 */
export function useControl<Value>(
  command: Command<Value>,
  { refusal, isAlwaysOffered, mayRepeat = command.replaces }: Options<Value> = {},
) {
  useFreshPlace();
  const navigation = useNavigation<AppNavigation>();
  const [busy, setBusy] = useState(false);
  const [preparing, setPreparing] = useState(false);
  const [asked, setAsked] = useState<Value>();
  const [mark, setMark] = useState<Mark>();
  const [dialog, setDialog] = useState<'code' | 'newCode' | 'realName'>();
  const handOver = useRef<() => void>(undefined);
  const isThroughCloud = useRef(false);
  const isPreparing = useRef(false);
  const upcoming = useRef<Value>(undefined);

  const end = (isDone?: boolean) => {
    handOver.current = undefined;
    setBusy(false);
    if (isDone !== undefined) setMark({ isDone });
  };
  const refuse = (text?: string) => {
    if (text) showToast(text);
    setMark({ isDone: false });
  };

  /** From here on the command is on its way. */
  function begin(value: Value, { code, recordId }: { code?: string; recordId?: string }) {
    handOver.current?.();
    setBusy(true);
    isThroughCloud.current = !recordId;
    handOver.current = awaitAnswer({
      command,
      value,
      recordId,
      onEnd({ isDone, result }) {
        // It went without a code, since another vehicle's was entered lately: the driver has pressed already.
        const asksForCode = !code && !!result && isCodeFault(result) && navigation.isFocused();
        end(asksForCode ? undefined : isDone);
        if (asksForCode) setDialog('code');
      },
    });
  }

  async function throughCloud(value: Value, code?: string) {
    const { currentCar } = vehicleModel.getState();
    const isSameVehicle = () => commandedVin() === currentCar?.vin;
    if (!command.send) return refuse('请先连接蓝牙');
    if (!isAlwaysOffered && enableControl(command.type, true)) return refuse();
    if (!currentCar?.vin || !mayControl(currentCar)) return refuse('暂无控车权限，请联系车主或车队长');
    const needsRealName = await authDisabled();
    if (!isSameVehicle()) return;
    if (needsRealName) return setDialog('realName');
    const reason = refusal?.(value) ?? command.fault?.(value);
    if (reason) return refuse(reason);

    if (!code) {
      if (!currentCar.hasPwd) return setDialog('newCode');
      const isKnown = await judgeModal(() => isSameVehicle() && setDialog('code'));
      if (!isKnown || !isSameVehicle()) return;
    }
    begin(value, { code });
    command.send(currentCar.vin, value, code);
  }

  function overBluetooth(value: Value, { permission, send, next }: NonNullable<Command<Value>['bluetooth']>) {
    const reason = command.fault?.(value);
    if (reason) return showToast(reason);
    return sendOverBluetooth(permission, (permissionMask) => {
      const recordId = send(value, permissionMask);
      if (!recordId) return undefined;
      if (next) followUp(recordId, () => next(value, permissionMask));
      begin(value, { recordId });
      return recordId;
    });
  }

  function inDemo(value: Value) {
    const [done, , , text = done] = command.texts(value);
    handOver.current?.();
    setBusy(true);
    const timer = setTimeout(() => {
      const reason = refusal?.(value) ?? command.fault?.(value);
      if (!reason) command.demo?.(value);
      showToast(reason ?? text);
      end(!reason);
    }, DEMO_MS);
    handOver.current = () => clearTimeout(timer);
  }

  /** Brings one press to the point where the command is on its way, refused or waits for a dialog. */
  async function run(value: Value, code?: string) {
    const isNear = !!command.bluetooth && isBluetoothConnected();
    // Beside the truck nobody has to wait for the cloud.
    if (handOver.current && !mayRepeat && !(isNear && isThroughCloud.current)) return;
    if (isPreparing.current) {
      if (command.countsTaps) upcoming.current = value;
      return;
    }
    isPreparing.current = true;
    setPreparing(true);
    setAsked(() => value);
    try {
      if (isSwitching()) refuse(SWITCHING);
      else if (vehicleModel.getState().mock) inDemo(value);
      else if (command.bluetooth && isNear) await overBluetooth(value, command.bluetooth);
      else await throughCloud(value, code);
    } finally {
      isPreparing.current = false;
      setPreparing(false);
    }
    const newer = upcoming.current;
    upcoming.current = undefined;
    if (newer !== undefined) await run(newer);
  }

  async function press(value: Value) {
    if (!isDoubleTap(handOver) || command.countsTaps) await run(value);
  }

  const close = () => setDialog(undefined);
  // A half-entered code belongs to the vehicle that it was meant for.
  useVehicleLeft(() => {
    upcoming.current = undefined;
    handOver.current?.();
    end();
    close();
  });
  // Nothing follows the user from the demo vehicle.
  useEffect(() => () => void (vehicleModel.getState().mock && handOver.current?.()), []);

  const dialogs = (
    <>
      <SetCtrlPassModal visible={dialog === 'newCode'} onModalClose={close} />
      <InputModal
        visible={dialog === 'code'}
        onModalClose={close}
        onClose={close}
        onConfirm={(code) => void (asked !== undefined && run(asked, code))}
      />
      <RealNameModal visible={dialog === 'realName'} onClose={close} />
    </>
  );
  /** What was asked, for as long as it may still be carried out: it is on its way, or a dialog asks for what it lacks. */
  const pending = busy || preparing || dialog ? asked : undefined;
  return { busy, pending, mark, press, dialogs };
}

export type Control = Pick<ReturnType<typeof useControl>, 'busy' | 'mark' | 'dialogs'>;
