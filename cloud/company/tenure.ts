import type { Account } from '../context';

const DRIVER = 1;

/** How long somebody has had a truck: what it did before and after is none of his doing. */
export interface Tenure {
  vin: string;
  /** epoch ms */
  from: number;
  to: number;
  /** He drives it; whoever leads the fleet only has it in his list. */
  isDriver: boolean;
}

const begin = ({ tenures, appIdentity }: Account, vin: string, from: number) =>
  void tenures.push({ vin, from, to: Infinity, isDriver: appIdentity === DRIVER });

const end = ({ tenures }: Account, vin: string) =>
  tenures.forEach((tenure) => {
    if (tenure.vin === vin) tenure.to = Math.min(tenure.to, Date.now());
  });

/** Why somebody has a truck: he has bound it himself, holds a key of it, or whoever leads it has given it to him. */
export type Reason = 'own' | 'key' | 'given';

/** What all reasons together allow. */
const levelsFor = ({ rights }: Account, vin: string) =>
  [...new Set(Object.values(rights).flatMap((levels) => levels.get(vin) ?? []))].sort();

/** Gives an account a truck, or other rights on one that it has; what it may do for other reasons stays. */
export function giveVehicle(
  account: Account,
  vin: string,
  levels: string[],
  reason: Reason,
  from = Date.now(),
) {
  if (!account.vehicles.has(vin)) begin(account, vin, from);
  account.rights[reason].set(vin, levels);
  account.vehicles.set(vin, levelsFor(account, vin));
  account.currentVin ??= vin;
}

/**
 * Ends a reason to have these vehicles, or all of them; each goes with its last one. When the current one is gone, the
 * first that is left follows.
 */
export function takeVehicles(account: Account, vins: string[], reason?: Reason) {
  const { vehicles, rights } = account;
  const ending = reason ? [rights[reason]] : Object.values(rights);
  for (const vin of vins) {
    ending.forEach((levels) => levels.delete(vin));
    const left = levelsFor(account, vin);
    if (left.length) vehicles.set(vin, left);
    else if (vehicles.delete(vin)) end(account, vin);
  }
  if (!account.currentVin || !vehicles.has(account.currentVin)) {
    account.currentVin = vehicles.keys().next().value;
  }
}

/** What he has done with his trucks so far remains, when from now on he leads or drives. */
export const changeTenures = (account: Account) =>
  account.vehicles.forEach((_, vin) => {
    end(account, vin);
    begin(account, vin, Date.now());
  });

/** The trucks that somebody had, or drove, at a moment. */
export const trucksAt = ({ tenures }: Account, time: number, asDriver = false) =>
  tenures
    .filter(({ from, to, isDriver }) => from <= time && time < to && (isDriver || !asDriver))
    .map(({ vin }) => vin);
