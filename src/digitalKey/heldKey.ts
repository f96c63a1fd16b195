import { vehicleModel } from '@/store/models/vehicleModel';

/**
 * The vehicle that the phone may open: the one on screen, unless its user has lost it. Key, link and memory follow this
 * alone.
 */
export const openableVin = ({ currentCar, takenAway } = vehicleModel.getState()) =>
  takenAway && !takenAway.isOwn ? undefined : currentCar?.vin;

/**
 * The key that this run of the app has made the module's current one. The module connects to that key's vehicle
 * and never says which one it is, so this is how the app knows.
 */
export const heldKey = { vin: '', dkId: '' };

export const holdKey = (vin = '', dkId = '') => void Object.assign(heldKey, { vin, dkId });
