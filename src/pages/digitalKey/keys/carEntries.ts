import type { DigitalKeyVehicle } from '@/store/models/bleKeyModel';

/** A vehicle that the user holds a key of. */
export interface CarEntry {
  vin: string;
  /** The number shown. */
  plateNumber: string;
  /** 1: the key is activated. */
  dkStatus: number;
  /** 0 the owner's key, 1 one that he was given. */
  keyType: number;
  dkId: string;
}

const ACTIVATED = 1;

/** One page of the list, activated keys first. */
export const entriesOf = (vehicles: DigitalKeyVehicle[]): CarEntry[] =>
  vehicles
    .map(({ vin, vehicleNumber, dkStatus, dkType, dkId }) => ({
      vin,
      plateNumber: vehicleNumber || vin.slice(-8),
      dkStatus,
      keyType: dkType,
      dkId,
    }))
    .sort((a, b) => Number(b.dkStatus === ACTIVATED) - Number(a.dkStatus === ACTIVATED));

/** What the user reads when the list can't be had. */
export function listFault(error: unknown) {
  const message = error instanceof Error ? error.message : '';
  if (message.includes('超时')) return '请求超时，请检查网络连接后重试';
  if (message.includes('SDK')) return 'SDK异常，请稍后重试或联系技术支持';
  return message || '请求车辆列表失败!';
}
