import type { History } from './history';
import type { Software } from './software';

/** Body types as the app names them. */
export type TruckKind = 'tractor' | 'unload' | 'load' | 'special' | 'wash';

/** What the maker says about a truck. */
interface Specification {
  battery: string;
  /** kg */
  curbWeight: number;
  towing: number;
  /** mm, with the distance between two rear axles */
  wheelbase: string;
  tyre: string;
}

/** One simulated truck: one state, changed by both roads (cloud and Bluetooth) and by driving. */
export interface Truck {
  id: number;
  vin: string;
  plateNumber: string;
  customNumbering: string;
  kind: TruckKind;
  fuel: 'electric' | 'hydrogen';
  modelName: string;
  modelVersion: string;
  specification: Specification;
  /** Its picture, below the picture root. */
  image: string;
  /** Battery preheat: 1 to a chosen temperature, 0 without one, -1 none. */
  tempAble: 1 | 0 | -1;
  /** 0 4x2, 1 6x2, 2 6x4, 3 8x2, 4 8x4, 5 8x8 */
  axleLayout: number;
  deptId?: number;
  /** Six digits; missing while none is set. */
  controlCode?: string;

  online: boolean;
  /** When it last reported, epoch ms. */
  seen: number;
  /** When it last set out or came to stand, epoch ms. */
  since: number;
  /** 0 online, 1 driving, 2 parked, 3 offline */
  vehicleStatus: 0 | 1 | 2 | 3;
  longitude: number;
  latitude: number;
  address: string;
  gpsAngle: number;
  speed: number;
  soc: number;
  vcuSoc: number;
  endurance: number;
  mileage: number;
  todayMileage: number;
  /** kWh or kg */
  todayEnergy: number;
  /** kg; 0 for battery trucks */
  residualHydrogen: number;
  /** 1 charging, 2 not charging, 4 complete, 254 fault */
  rechargeStatus: 1 | 2 | 4 | 254;
  /** Traction battery, V and A */
  voltage: number;
  current: number;
  /** bar, one per tyre */
  tirePressures: number[];

  /** Unlocked or locked. */
  doors: 'open' | 'close';
  air: 'open' | 'close';
  airTemperature: number;
  airMode: 'cold' | 'hot' | 'wind';
  /** 1 to 8 */
  airGear: number;
  airMinutes: number;
  /** When the air conditioner was switched on, epoch ms: it stops by itself after its run time. */
  airSince: number;
  airCirculation: 'internal' | 'external';
  preheat: 'open' | 'close';
  /** Top-up of the low-voltage battery: running now, and by itself. */
  topUp: 'open' | 'close';
  autoTopUp: 'open' | 'close';
  lowVoltage: number;
  lowVoltageCharge: number;
  /** For one charge only. */
  chargeLimit: number;
  /** Where its charges end, %, and whether it tells of their end; since when, epoch ms. */
  maxLimitSoc: number;
  chargeWarnFlag: boolean;
  chargeWarnSince: number;
  ptoHandBrake: 'connected' | 'not_connected';
  ptoPower: 'parking_powered' | 'working_powered' | 'unpowered';
  ptoSpeed: number;

  software: Software;

  /** Tells the cloud nothing and does nothing over Bluetooth until a command through the cloud or a wake-up. */
  asleep: boolean;
  /** Answers every command with a failure. */
  refuses: boolean;
  /** Whether the phone is near enough for Bluetooth. */
  inBluetoothRange: boolean;
  [field: string]: unknown;
}

export interface Trucks {
  all(): Truck[];
  get(vin: string): Truck | undefined;
  /** What they have done since their first day; of changes made by hand only a charge limit is part of it. */
  history: History;
  /** Called after each change made by a command or at the desk. Driving is no event: it shows on reading. */
  onChange(listener: (truck: Truck) => void): () => void;
  /**
   * Changes a truck and tells the listeners. What driving would change (position, speed, charge ...) keeps the
   * value given here; a truck that was put somewhere stands there.
   */
  change(vin: string, fields: Partial<Truck>): Truck | undefined;
}
