import { useEffect } from 'react';
import { queryStatus } from '@/services/cloudCommands';
import { PTOOptionAssociation } from '@/services/commandFrames';
import { commandedVin } from '@/services/commandedVehicle';
import { commandAnswered } from '@/services/commands/answers';
import { handBrakeTie, takeOffSpeed } from '@/services/commands/powerTakeOff';
import { useModel } from '@/store/createModel';
import { powerTakeOffModel } from '@/store/models/powerTakeOffModel';
import { useControl } from '../controls/useControl';

/** Brings what the truck really does onto the screen. */
export function refreshPowerTakeOff() {
  const vin = commandedVin();
  if (vin) queryStatus(vin);
}

/** The power take-off's tie to the hand brake and its speed: each waits for its own answers. */
export function usePowerTakeOff() {
  const isTied = useModel(
    powerTakeOffModel,
    ({ handBrkAssociationSts }) => handBrkAssociationSts === 'connected',
  );
  const tie = useControl(handBrakeTie);
  const speed = useControl(takeOffSpeed);

  // What the truck has refused, also another control's command, may have to do with it.
  useEffect(() => commandAnswered.on(({ isDone }) => isDone || refreshPowerTakeOff()), []);

  return {
    isTied,
    isTurning: tie.busy,
    isSettingSpeed: speed.busy,
    speedMark: speed.mark,
    tie: () => void tie.press(PTOOptionAssociation.ASSOCIATION),
    untie: () => void tie.press(PTOOptionAssociation.UNASSOCIATION),
    setSpeed: (value: number) => void speed.press(value),
    dialogs: [tie.dialogs, speed.dialogs],
  };
}
