import { REMOTE_CONTROL } from '@/api/currentVehicle';
import type { CurrentVehicleRecord } from '@/store/models/vehicleModel';

const OPERATING_DATA = '2';

/** The user may see and use the vehicle's operating data. */
export const mayOperate = (vehicle?: CurrentVehicleRecord) => !!vehicle?.permission?.includes(OPERATING_DATA);

/** The user may send the vehicle commands. */
export const mayControl = (vehicle?: CurrentVehicleRecord) => !!vehicle?.permission?.includes(REMOTE_CONTROL);
