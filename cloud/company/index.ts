import { createHash } from 'node:crypto';
import type { AppIdentity } from '@/core/flags';
import type { Account, Company, Department } from '../context';
import type { History } from '../vehicles/history';
import type { Truck, Trucks } from '../vehicles/types';
import { addressesOf, departments, people, samplePassword } from './people';
import { changeTenures, giveVehicle, takeVehicles } from './tenure';

const digestOf = (text: string) => createHash('md5').update(text).digest('hex');
export const samplePasswordDigest = digestOf(samplePassword);

/** Vehicles that belong to no fleet: the first of the list. */
const PRIVATE_VEHICLES = 3;
/** Vehicles that nobody has bound yet: the last of the list. */
const UNBOUND_VEHICLES = 2;
const SAMPLE_CONTROL_CODE = '135790';
/** The sample people have had their trucks since these were new. */
const ALWAYS = 0;

/** What nobody has said about himself yet. */
const unsaid = { headImage: '', settingsArea: '', customNumbers: false };

const withoutTrucks = (): Pick<Account, 'vehicles' | 'rights' | 'tenures' | 'underReview'> => ({
  vehicles: new Map(),
  rights: { own: new Map(), key: new Map(), given: new Map() },
  tenures: [],
  underReview: new Map(),
});

export type Role = 'administrator' | 'captain' | 'driver' | 'owner' | 'keyHolder' | 'visitor';

export function roleOf({ appIdentity, deptId, sampleKeys }: Account): Role {
  if (appIdentity === 3) return 'administrator';
  if (appIdentity === 2) return 'captain';
  if (appIdentity === 0) return 'visitor';
  if (deptId !== undefined) return 'driver';
  return [...sampleKeys.values()].includes('shared') ? 'keyHolder' : 'owner';
}

/** The rights that come with a role in the fleet. */
export const levelsOf = ({ appIdentity, levels }: Account) =>
  levels ?? (appIdentity > 1 ? ['1', '2', '3', '4'] : ['1', '2', '3']);

/** What others call somebody: his verified name, else the one he joined with, else what he calls himself. */
export const nameOf = ({
  authStatus,
  name,
  joinedAs,
  nickName,
}: Pick<Account, 'nickName'> & Partial<Pick<Account, 'authStatus' | 'name' | 'joinedAs'>>) =>
  (authStatus === 1 && name) || joinedAs || nickName;

/** Whoever leads a department is given all its trucks and no others of the fleet; a driver those that are named. */
function allot(account: Account, trucks: Truck[], departments: Department[], named: string[]) {
  const { given } = account.rights;
  const due = new Set(named);
  if (account.appIdentity > 1) {
    const own = new Set(departments.map(({ id }) => id));
    for (const { vin, deptId } of trucks) {
      if (deptId !== undefined) due[own.has(deptId) ? 'add' : 'delete'](vin);
    }
  }
  takeVehicles(
    account,
    [...given.keys()].filter((vin) => !due.has(vin)),
    'given',
  );
  due.forEach((vin) => giveVehicle(account, vin, given.get(vin) ?? levelsOf(account), 'given'));
}

/** The last team has the sweepers; of the others, neighbours belong together: a team's map shows one region. */
function allotTrucks(trucks: Truck[], teams: Department[], history: History) {
  const isSweeper = ({ kind }: Truck) => kind === 'wash';
  // By where they set out on their first day: teams stay the same wherever the trucks are now.
  const others = trucks
    .filter((truck) => !isSweeper(truck))
    .map((truck) => ({ truck, longitude: history.whereabouts(truck.vin, 0)?.longitude ?? 0 }))
    .sort((a, b) => a.longitude - b.longitude);
  const size = Math.ceil(others.length / (teams.length - 1));
  others.forEach(({ truck }, index) => (truck.deptId = teams[Math.floor(index / size)].id));
  trucks.filter(isSweeper).forEach((truck) => (truck.deptId = teams[teams.length - 1].id));
}

/** The same company each time, around the given trucks. */
export function createCompany(trucks: Trucks): Company & { reset(): void } {
  let nextId = 0;

  const departmentsUnder = (id: number): Department[] =>
    company.departments
      .filter((department) => department.id === id)
      .concat(
        ...company.departments
          .filter(({ parentId }) => parentId === id)
          .map((child) => departmentsUnder(child.id)),
      );

  const departmentsOf = ({ deptId }: Account) => (deptId === undefined ? [] : departmentsUnder(deptId));

  const byPhone = (phone: string) => company.accounts.find((account) => account.phone === phone);

  const company = {
    accounts: [] as Account[],
    departments: [] as Department[],
    byPhone,
    departmentsUnder,
    departmentsOf,

    /** A member's new place in the company, which counts from the next answer on. */
    place(account: Account, role: AppIdentity, deptId?: number, vins = [...account.rights.given.keys()]) {
      const isPromoted = role > 1 !== account.appIdentity > 1;
      account.appIdentity = role;
      account.deptId = role ? deptId : undefined;
      if (isPromoted) {
        // The new role brings its own rights on the fleet's trucks, and none on others.
        account.levels = undefined;
        for (const vin of account.rights.given.keys()) {
          if (trucks.get(vin)?.deptId !== undefined) giveVehicle(account, vin, levelsOf(account), 'given');
        }
        changeTenures(account);
      }
      // Whoever leaves the fleet keeps what an owner outside has let him drive.
      const kept = role ? vins : vins.filter((vin) => trucks.get(vin)?.deptId === undefined);
      allot(account, trucks.all(), departmentsOf(account), kept);
      // Whoever still has a truck is no mere visitor.
      if (account.vehicles.size) account.appIdentity ||= 1;
    },

    move(vin: string, deptId: number) {
      if (trucks.get(vin)?.deptId === deptId) return;
      for (const account of company.accounts.filter((member) => member.deptId !== undefined)) {
        const belongsThere = departmentsOf(account).some(({ id }) => id === deptId);
        if (!belongsThere) takeVehicles(account, [vin], 'given');
        else if (account.appIdentity > 1 && !account.rights.given.has(vin)) {
          giveVehicle(account, vin, levelsOf(account), 'given');
        }
      }
      // Last, for whoever watches the truck hears of it.
      trucks.change(vin, { deptId });
    },

    register(phone: string): Account {
      const known = byPhone(phone);
      if (known) return known;
      const account: Account = {
        id: nextId++,
        phone,
        name: '',
        nickName: `用户${phone.slice(-4)}`,
        passwordDigest: '',
        appIdentity: 0,
        authStatus: 0,
        sex: 1,
        description: '',
        registered: Date.now(),
        ...unsaid,
        addresses: [],
        ...withoutTrucks(),
        sampleKeys: new Map(),
      };
      company.accounts.push(account);
      return account;
    },

    reset() {
      nextId = 2001;
      company.departments = departments.map((department) => ({ ...department }));
      const all = trucks.all();
      all.forEach((truck) => (truck.controlCode ??= SAMPLE_CONTROL_CODE));
      const teams = departments.filter(({ id }) => !departments.some(({ parentId }) => parentId === id));
      allotTrucks(all.slice(PRIVATE_VEHICLES, -UNBOUND_VEHICLES), teams, trucks.history);

      company.accounts = people.map(({ ownVehicles = [], ...person }) => {
        const account: Account = {
          ...person,
          ...unsaid,
          addresses: addressesOf(person),
          passwordDigest: samplePasswordDigest,
          // Whoever has done the one had done the other long ago.
          allowsNotifications: person.authStatus === 1,
          ...withoutTrucks(),
          sampleKeys: new Map(ownVehicles.flatMap(({ index, key }) => (key ? [[all[index].vin, key]] : []))),
        };
        for (const { index, levels, key } of ownVehicles) {
          giveVehicle(account, all[index].vin, levels, key === 'shared' ? 'key' : 'own', ALWAYS);
        }
        return account;
      });
      for (const account of company.accounts) {
        if (account.deptId === undefined) continue;
        const own = new Set(departmentsUnder(account.deptId).map(({ id }) => id));
        // Those that are laid up come last.
        const fleet = all
          .filter(({ deptId }) => deptId !== undefined && own.has(deptId))
          .sort((a, b) => Number(b.online) - Number(a.online));
        // A driver gets some of the team's trucks, whoever leads a department gets all of it.
        const given = account.appIdentity > 1 ? fleet : fleet.slice(0, 3);
        given.forEach(({ vin }) => giveVehicle(account, vin, levelsOf(account), 'given', ALWAYS));
      }
    },
  };
  company.reset();
  return company;
}
