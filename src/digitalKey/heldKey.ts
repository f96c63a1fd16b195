/**
 * The key that this run of the app has made the module's current one. The module connects to that key's vehicle
 * and never says which one it is, so this is how the app knows.
 */
export const heldKey = { vin: '', dkId: '' };

export const holdKey = (vin = '', dkId = '') => void Object.assign(heldKey, { vin, dkId });
