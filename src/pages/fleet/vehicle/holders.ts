import type { PermissionLevel, VehicleMember } from '@/api/fleet';
import { sentChanges } from '../people/sentChanges';

/** Somebody who may use a vehicle. */
export interface Holder extends VehicleMember {
  vin: string;
}

export const holderChanges = sentChanges<Holder>(({ vin, userId, phone }) => `${vin} ${userId || phone}`);

/** The levels that a person has; the first one everybody has. */
export const heldBy = ({ permission }: Pick<Holder, 'permission'>) =>
  ([1, 2, 3, 4] as const).filter((level) => level === 1 || permission.split(',').includes(String(level)));

/** Gives one level or takes it; the others stay. */
export const setLevel = (holder: Holder, level: PermissionLevel, isGiven: boolean): Holder => {
  const others = heldBy(holder).filter((one) => one !== level);
  return { ...holder, permission: [...others, ...(isGiven ? [level] : [])].sort().join(',') };
};
