import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ControlCode, RemoteControlResult } from '@/api/vehicleSocket';
import { RealNameModal } from '@/components/dialogs/RealNameModal';
import type { AppNavigation } from '@/core/navigation';
import { showToast } from '@/core/toast';
import { isBluetoothConnected, isBluetoothMode } from '@/services/ble/sendCommand';
import { commandedVin, isSwitching, SWITCHING, useVehicleLeft } from '@/services/commandedVehicle';
import { authDisabled, enableControl } from '@/services/controlGuards';
import { judgeModal, resetTimer, type BusySetter, type ControlTimer } from '@/services/controlTimer';
import { vehicleModel } from '@/store/models/vehicleModel';
import { isCodeFault } from './cloudResults';
import { InputModal } from './InputModal';
import { mayControl } from './rights';
import { SetCtrlPassModal } from './SetCtrlPassModal';

/** What one press asks of the vehicle. */
export interface Command {
  /** Shown when the cloud's answer stays away; without it nobody waits for one. */
  timeoutText?: string;
  viaCloud(vin: string, code?: string): void;
  /** A control without it always takes the cloud's road. */
  viaBluetooth?(setBusy: BusySetter): Promise<void> | void;
  /** What happens to the demo vehicle, a second after the press. */
  inDemo?(): void;
  /** Why the vehicle can't do it now, if so. */
  refusal?(): string | undefined;
  /** It may follow while the one before still waits, and takes its place. */
  replaces?: boolean;
}

/** How the last press ended; a new object each time, so that the button shows it each time. */
export interface Ending {
  isDone: boolean;
}

const DEMO_MS = 1000;

/**
 * What all remote controls share: one press goes over Bluetooth when the vehicle is connected, else through the
 * cloud past its gates, and keeps the control busy until `end`. `dialogs` stands anywhere beside the control.
 * Without a `type` nobody asks whether the vehicle offers the control. `isOn` is the state that it turns, where it has
 * one. From the choice of another vehicle until it is there, a press is refused, and nothing that was begun for the one
 * before goes on.
 */
export function useControl(type?: ControlCode, isOn?: boolean) {
  const navigation = useNavigation<AppNavigation>();
  const [busy, showBusy] = useState(false);
  const [ending, setEnding] = useState<Ending>();
  const [dialog, setDialog] = useState<'code' | 'newCode' | 'realName'>();
  const wait = useRef<{ busy: boolean; timer?: ControlTimer; wentWithoutCode?: boolean }>({ busy: false });
  const isPreparing = useRef(false);
  const [preparing, showPreparing] = useState(false);
  const awaitsCode = useRef<Command>(undefined);

  const setBusy: BusySetter = (isBusy, info) => {
    wait.current.busy = isBusy;
    wait.current.wentWithoutCode = false;
    showBusy(isBusy);
    if (info?.time) setEnding({ isDone: false });
  };

  /** The wait is over: with an outcome, or without a word when it no longer matters. */
  const end = (isDone?: boolean) => {
    clearTimeout(wait.current.timer);
    setBusy(false);
    if (isDone !== undefined) setEnding({ isDone });
  };

  const refuse = (text?: string) => {
    if (text) showToast(text);
    setEnding({ isDone: false });
  };

  /**
   * The cloud has turned the command down. One that went out without a code, since another vehicle's was entered
   * lately, is asked for its own at once: the driver has pressed already.
   */
  const refused = (result: RemoteControlResult) => {
    const asksForCode = wait.current.wentWithoutCode && isCodeFault(result) && navigation.isFocused();
    end(asksForCode ? undefined : false);
    if (asksForCode) setDialog('code');
  };

  async function throughCloud(command: Command, code?: string) {
    const { currentCar } = vehicleModel.getState();
    const isSameVehicle = () => commandedVin() === currentCar?.vin;
    if (type && enableControl(type, true)) return refuse();
    if (!currentCar?.vin || !mayControl(currentCar)) {
      return refuse('暂无控车权限，请联系车主或车队长');
    }
    const needsRealName = await authDisabled();
    if (!isSameVehicle()) return;
    if (needsRealName) return setDialog('realName');
    const refusal = command.refusal?.();
    if (refusal) return refuse(refusal);

    if (!code) {
      if (!currentCar.hasPwd) return setDialog('newCode');
      awaitsCode.current = command;
      const isKnown = await judgeModal(() => isSameVehicle() && setDialog('code'));
      if (!isKnown || !isSameVehicle()) return;
    }
    const { timeoutText } = command;
    if (timeoutText) wait.current.timer = resetTimer(wait.current.timer, setBusy, timeoutText);
    wait.current.wentWithoutCode = !code;
    command.viaCloud(currentCar.vin, code);
  }

  function inDemo({ inDemo: happen }: Command) {
    setBusy(true);
    clearTimeout(wait.current.timer);
    wait.current.timer = setTimeout(() => {
      happen?.();
      end(true);
    }, DEMO_MS);
  }

  /** Runs one press to the point where the command is on its way, refused or waits for a dialog. */
  async function press(command: Command, code?: string) {
    if (isPreparing.current || (wait.current.busy && !command.replaces)) return;
    isPreparing.current = true;
    showPreparing(true);
    try {
      if (isSwitching()) return refuse(SWITCHING);
      if (vehicleModel.getState().mock) return inDemo(command);
      if (command.viaBluetooth && isBluetoothMode() && isBluetoothConnected()) {
        return await command.viaBluetooth(setBusy);
      }
      await throughCloud(command, code);
    } finally {
      isPreparing.current = false;
      showPreparing(false);
    }
  }

  const withCode = (code: string) => {
    if (awaitsCode.current) void press(awaitsCode.current, code);
  };

  const close = () => setDialog(undefined);

  // The vehicle shows what was asked of it: nothing is left to wait for, also when the answer got lost on the way.
  const settle = useEffectEvent(() => {
    if (wait.current.busy) end();
  });
  useEffect(() => settle(), [isOn]);

  // A wait and a half-entered code belong to the vehicle that they were meant for.
  useVehicleLeft(() => {
    end();
    close();
  });
  useEffect(() => {
    const waiting = wait.current;
    return () => clearTimeout(waiting.timer);
  }, []);

  const dialogs = (
    <>
      <SetCtrlPassModal visible={dialog === 'newCode'} onModalClose={close} />
      <InputModal visible={dialog === 'code'} onModalClose={close} onClose={close} onConfirm={withCode} />
      <RealNameModal visible={dialog === 'realName'} onClose={close} />
    </>
  );
  /** What was asked may still be carried out: it is on its way, or a dialog asks for what it lacks. */
  const isUnderWay = busy || preparing || !!dialog;
  return { busy, isUnderWay, ending, press, end, refused, dialogs };
}

export type Control = ReturnType<typeof useControl>;
