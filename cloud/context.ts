import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { DeliveryAddress } from '@/api/deliveryAddress';
import type { VehicleBindingRequest } from '@/api/vehicleBinding';
import type { AppIdentity } from '@/core/flags';
import type { Carrier } from './carrier';
import type { Messages } from './company/messages';
import type { Reason, Tenure } from './company/tenure';
import type { Keys } from './keyService/keys';
import type { Ledger } from './ledger';
import type { OperateLog } from './operateLog';
import type { Sessions } from './sessions';
import type { Tasks } from './tasks';
import type { Texts } from './texts';
import type { Truck, Trucks } from './vehicles/types';

/** A key that waits to be activated, one that waits to be downloaded, or one that another user shares. */
export type SampleKey = 'activate' | 'download' | 'shared';

export interface Account {
  id: number;
  phone: string;
  /** His verified name; `nameOf` gives what others call him. */
  name: string;
  nickName: string;
  /** The name that he gave when he joined the fleet, or that whoever invited him did. */
  joinedAs?: string;
  /** epoch ms; missing for the sample people, who were there long before. */
  registered?: number;
  /** Lower-case hexadecimal MD5 of the password: what the app sends. */
  passwordDigest: string;
  appIdentity: AppIdentity;
  authStatus: 0 | 1;
  idCardNumber?: string;
  sex: 0 | 1;
  description: string;
  headImage: string;
  /** "province,city#their division codes" */
  settingsArea: string;
  /** Where gifts from the points mall go; one of them is the default at most. */
  addresses: DeliveryAddress[];
  /** What the user may do with the fleet's vehicles, where it is not what his role brings. */
  levels?: string[];
  /** Vehicles are shown by their custom number. */
  customNumbers: boolean;
  deptId?: number;
  /** VINs this user may see, each with its permission levels ("1" to "4"): what `rights` give together. */
  vehicles: Map<string, string[]>;
  /** The levels that he has for each reason; `giveVehicle` and `takeVehicles` change them. */
  rights: Record<Reason, Map<string, string[]>>;
  /** Which trucks he has had since when, those that were taken back included. */
  tenures: Tenure[];
  /** The user's applications that nobody has decided on yet, by VIN. */
  underReview: Map<string, VehicleBindingRequest>;
  /** What the sample company says about this user's digital keys; a vehicle without an entry has none. */
  sampleKeys: Map<string, SampleKey>;
  /** The current vehicle. */
  currentVin?: string;
  /** What his phone has last said of its notifications. */
  allowsNotifications?: boolean;
  [field: string]: unknown;
}

export interface Department {
  id: number;
  name: string;
  parentId: number | null;
}

export interface Company {
  accounts: Account[];
  departments: Department[];
  byPhone(phone: string): Account | undefined;
  /** The account of this number; a number signing in for the first time becomes a visitor. */
  register(phone: string): Account;
  /** Gives a member a role, a department and, as a driver, his trucks; role 0 takes him out of the fleet. */
  place(account: Account, role: AppIdentity, deptId?: number, vins?: string[]): void;
  /**
   * Moves a truck to another department: whoever leads it there gets it, and members of the fleet who don't belong there
   * lose what they were given.
   */
  move(vin: string, deptId: number): void;
  /** A department with everything below it. */
  departmentsUnder(id: number): Department[];
  /** The part of the company that an account belongs to, its own department first. */
  departmentsOf(account: Account): Department[];
}

/** One thing that the cloud received or sent, for tests that look at what really went over the line. */
export interface JournalEntry {
  time: number;
  kind: 'request' | 'socket' | 'bluetooth' | 'key';
  direction: 'in' | 'out';
  [field: string]: unknown;
}

export interface Journal {
  /** Returns the entry, so that the outcome can still be written into it. */
  add(entry: Omit<JournalEntry, 'time'>): JournalEntry;
  since(time: number): JournalEntry[];
}

/** What the desk asked to go wrong next time. */
export interface Fault {
  match: string;
  status?: number;
  body?: unknown;
  delayMs?: number;
  silent?: boolean;
  times?: number;
  [field: string]: unknown;
}

export interface Faults {
  add(fault: Fault): void;
  /** The fault that applies to this happening ("GET /path", "socket", "key"), used up once. */
  take(happening: string): Fault | undefined;
}

export interface PhoneEvent {
  kind: string;
  [field: string]: unknown;
}

/** The phone as the desk sees it: its state, and events sent to its simulated parts. */
export interface Phone {
  state: {
    network: boolean;
    bluetooth: boolean;
    /** Permissions that the user has refused. */
    refused: string[];
    /** Permissions that the user has given in the phone's settings. */
    granted: string[];
    /** The number of its SIM card, which the carrier vouches for. */
    number: string;
    [field: string]: unknown;
  };
  emit(event: PhoneEvent): void;
  listen(listener: (event: PhoneEvent) => void): () => void;
}

/** Everything that the parts of the local cloud share; `/sim/reset` puts it back as at start. */
export interface Cloud {
  /** Where the browser app is served. */
  appAddress: string;
  company: Company;
  trucks: Trucks;
  journal: Journal;
  faults: Faults;
  phone: Phone;
  /** The text messages sent to phones, with the codes in them. */
  texts: Texts;
  sessions: Sessions;
  /** Which number the phone's carrier vouches for. */
  carrier: Carrier;
  /** The key service's register. */
  keys: Keys;
  /** What trucks do later: preheats and installations. */
  tasks: Tasks;
  /** Everybody's points: whatever earns or spends them books here. */
  ledger: Ledger;
  /** What users are told: by the company, and by their trucks. */
  messages: Messages;
  /** Who asked what of which truck through the cloud. */
  operateLog: OperateLog;
  /** What the app has put into object storage, by name. */
  uploads: Map<string, { type: string; data: Buffer }>;
  /** The signed-in account, or undefined for a missing, unknown or expired token. */
  accountOf(authorization: string | undefined): Account | undefined;
  /** The same, answering 401 by itself. */
  requireAccount(request: FastifyRequest): Account;
  /** A truck that the signed-in user has this permission level for; answers 401 or 403 by itself. */
  requireVehicle(request: FastifyRequest, vin: string | undefined, level?: '1' | '2' | '3' | '4'): Truck;
  /** Runs when the desk resets the company: parts with a state of their own clear it here. */
  onReset(listener: () => void): void;
  /** Puts everything back as at start and signs everybody out. */
  reset(): void;
}

/** One subject of the API; `cloud/api/index.ts` lists them. */
export type CloudPart = (app: FastifyInstance, cloud: Cloud) => void | Promise<void>;
