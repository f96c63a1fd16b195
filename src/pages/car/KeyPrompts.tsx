/*
 * Shows two prompts steered by the digital key model: a permission dialog and a pairing code. When
 * the model names a vehicle for pairing, its code is fetched first and the dialog opens only once
 * the code is there. Closing and confirming both mark the tip as shown, but only confirming calls
 * handlePairingCodeConfirm.
 */
import { useEffect, useState } from 'react';
import { DialogModal } from '@/components/DialogModal';
import { PairingCodeModal } from '@/components/PairingCodeModal';
import { logError } from '@/core/log';
import { within } from '@/core/within';
import {
  getBlePin,
  handleBlePermissionAuthorization,
  handlePairingCodeConfirm,
  markPairingCodeTipShown,
} from '@/digitalKey';
import { useModel } from '@/store/createModel';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { keepExplained } from './useConnectMode';

const PIN_MS = 5000;

/** What a Bluetooth connection asks of the user before it goes on. */
export function KeyPrompts() {
  const needsPermission = useModel(digitalKeyModel, (state) => state.showBlePermissionModal);
  const allow = () => {
    void keepExplained();
    void handleBlePermissionAuthorization();
  };
  return (
    <>
      <DialogModal
        visible={needsPermission}
        title="我们将获取蓝牙和附近设备权限"
        content="用于连接车辆蓝牙，以通过蓝牙解闭车门、开关空调、启动车辆等。"
        onModalClose={() => digitalKeyModel.toggleBlePermissionModal(false)}
        onConfirm={allow}
      />
      <PairingCode />
    </>
  );
}

function PairingCode() {
  // Undefined unless the prompt is wanted, so this one value starts the fetch and also hides the
  // dialog.
  const vin = useModel(digitalKeyModel, ({ showPairingCodeModal, pendingPairingCodeContext }) =>
    showPairingCodeModal ? pendingPairingCodeContext?.vin : undefined,
  );
  // The vin is kept with the pin: a code fetched for an earlier vehicle no longer matches and
  // stays hidden until the new one arrives.
  const [code, setCode] = useState<{ vin: string; pin: string }>();

  useEffect(() => {
    if (!vin) return;
    let isAsked = true;
    // The catch stands before the then, so a failed request is logged and goes on like one that
    // brought no pin.
    within(PIN_MS, getBlePin(vin))
      .catch((error) => logError('[VehicleOperate] 获取配对码失败:', error))
      .then((pin) => {
        if (!isAsked) return;
        if (pin) setCode({ vin, pin });
        // The phone's own question can be answered later from the key's page: the connection goes on.
        else void handlePairingCodeConfirm();
      });
    // An answer arriving after the vin has changed or the prompt has gone is dropped; otherwise it
    // could confirm the connection of another vehicle.
    return () => {
      isAsked = false;
    };
  }, [vin]);

  const confirm = async () => {
    await markPairingCodeTipShown(vin);
    await handlePairingCodeConfirm();
  };
  // Doesn't wait for the mark: clearing the fields makes `vin` undefined, which hides the dialog
  // at once.
  const close = () => {
    void markPairingCodeTipShown(vin);
    digitalKeyModel.changeState({ showPairingCodeModal: false, pendingPairingCodeContext: null });
  };
  return (
    <PairingCodeModal
      visible={!!vin && code?.vin === vin}
      pairingCode={code?.pin}
      onClose={close}
      onConfirm={() => void confirm()}
    />
  );
}
