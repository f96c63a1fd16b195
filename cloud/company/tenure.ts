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

/** Gives an account a truck, or other rights on one that it has. */
export function giveVehicle(account: Account, vin: string, levels: string[], from = Date.now()) {
  if (!account.vehicles.has(vin)) begin(account, vin, from);
  account.vehicles.set(vin, levels);
  account.currentVin ??= vin;
}

/** Takes vehicles from an account; when its current one is among them, the first that is left follows. */
export function takeVehicles(account: Account, vins: string[]) {
  for (const vin of vins) if (account.vehicles.delete(vin)) end(account, vin);
  if (!account.currentVin || !account.vehicles.has(account.currentVin)) {
    account.currentVin = account.vehicles.keys().next().value;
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
