const NAME_DIGITS = 8;

/** How the vehicle calls itself in the phone's list of Bluetooth devices. */
export const generateBluetoothName = (vin?: string) =>
  `TAVREK${vin && vin.length >= NAME_DIGITS ? vin.slice(-NAME_DIGITS) : '0'.repeat(NAME_DIGITS)}`;
