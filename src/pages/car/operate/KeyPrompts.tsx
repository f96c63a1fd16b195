/*
 * Shows the two questions a Bluetooth connection may raise: the permission explanation and the
 * pairing code. Flags in digitalKeyModel open them, and the answers go back to the digital key
 * functions or clear those flags.
 */
import { useEffect, useState } from 'react';
import { PairingCodeModal } from '@/components/dialogs/PairingCodeModal';
import {
  handleBlePermissionAuthorization,
  handlePairingCodeConfirm,
  markPairingCodeTipShown,
} from '@/digitalKey';
import { useModel } from '@/store/createModel';
import { digitalKeyModel } from '@/store/models/digitalKeyModel';
import { BluetoothExplanation } from './BluetoothExplanation';
import { keepExplained, readPairingCode } from './useConnectMode';

/** What a Bluetooth connection asks of the user before it goes on. */
export function KeyPrompts() {
  const needsPermission = useModel(digitalKeyModel, (state) => state.showBlePermissionModal);
  // Neither promise is awaited, so asking for the permission does not wait for the explanation to
  // be recorded.
  const allow = () => {
    void keepExplained();
    void handleBlePermissionAuthorization();
  };
  return (
    <>
      <BluetoothExplanation
        visible={needsPermission}
        onModalClose={() => digitalKeyModel.toggleBlePermissionModal(false)}
        onConfirm={allow}
      />
      <PairingCode />
    </>
  );
}

function PairingCode() {
  const vin = useModel(digitalKeyModel, ({ showPairingCodeModal, pendingPairingCodeContext }) =>
    showPairingCodeModal ? pendingPairingCodeContext?.vin : undefined,
  );
  // The code is stored with its VIN, so one read for an earlier vehicle is not shown while the
  // next is being read.
  const [code, setCode] = useState<{ vin: string; pin: string }>();

  useEffect(() => {
    if (!vin) return;
    let isAsked = true;
    void readPairingCode(vin).then((pin) => {
      if (!isAsked) return;
      if (pin) setCode({ vin, pin });
      // The phone's own question can be answered later from the key's page: the connection goes on.
      else void handlePairingCodeConfirm();
    });
    // Once the VIN changes or the prompt is withdrawn, a late read neither sets a code nor
    // confirms anything.
    return () => {
      isAsked = false;
    };
  }, [vin]);

  const confirm = async () => {
    // Awaited first: the confirmation starts after the tip has been marked as shown.
    await markPairingCodeTipShown(vin);
    await handlePairingCodeConfirm();
  };
  // Closing also marks the tip as shown, but withdraws the prompt without confirming.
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
