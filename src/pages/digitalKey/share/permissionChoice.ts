import type { VehiclePermission } from '@/store/models/bleKeyModel';

const UNLOCK = '0001';
const START = '0002';

const permission = (permissionMask: string, permissionDescription: string): VehiclePermission => ({
  permissionType: 0,
  permissionMask,
  permissionDescription,
  isChoice: true,
});

/** Every key has it; nobody chooses it. */
export const WELCOME = permission('0000', '迎宾');

const defaults = [
  permission(UNLOCK, '解闭锁'),
  permission(START, '启动车辆'),
  permission('0003', '空调'),
  permission('0004', '寻车'),
];

/** What a new key may do: all that the vehicle knows but what the owner has unticked. */
export function permissionsFor(known: VehiclePermission[] = [], unticked: readonly string[] = []) {
  const masks = [WELCOME, ...known].map(({ permissionMask }) => permissionMask);
  const offered = known.filter(({ permissionMask }, index) => masks.indexOf(permissionMask) === index + 1);
  return (offered.length ? offered : defaults).map((entry) => ({
    ...entry,
    isChoice: !unticked.includes(entry.permissionMask),
  }));
}

/** Who may start the vehicle must get in first. */
export function tick(unticked: readonly string[], mask: string): string[] {
  if (!unticked.includes(mask)) return [...unticked, mask, ...(mask === UNLOCK ? [START] : [])];
  return unticked.filter((other) => other !== mask && !(mask === START && other === UNLOCK));
}
