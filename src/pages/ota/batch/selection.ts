import type { OtaUpgradableVehicle } from '@/api/ota';

export const isUpgradable = ({ vin, otaAble }: OtaUpgradableVehicle) => !!vin && otaAble === 1;

/** The trucks that count, tick and command all mean: loaded, upgradable and chosen, in the list's order. */
export function selectionOf(rows: OtaUpgradableVehicle[], selected: ReadonlySet<string>) {
  const upgradable = rows.filter(isUpgradable).map(({ vin }) => vin!);
  const vins = upgradable.filter((vin) => selected.has(vin));
  return { upgradable, vins, isAll: vins.length > 0 && vins.length === upgradable.length };
}
