/*
 * Keeps the simulated trucks up to date as they are read. Each entry joins a truck with its model,
 * its plan and `set`, the values fixed by hand. `all` and `get` first work out the driven values
 * from the plan, lay `set` over them and let `settle` reconcile the result; `change` adds to
 * `set`, does the same and then calls the listeners. Callers receive the live object, so changes
 * must go through `change`: a driven value written directly is lost at the next refresh.
 */
import { oneDecimal } from '../reply';
import { midnight } from '../time';
import { chance } from './chance';
import { createHistory } from './history';
import { whereabouts, type Whereabouts } from './journey';
import { truckModels, type TruckModel } from './models';
import { isLaidUp, knownUntil, planOf, LOWEST_LIMIT, USUAL_LIMIT, YARD_TRUCKS, type Plan } from './plan';
import { addressAt, addressOn } from './roads';
import { setLimit } from './rounds';
import { isInstalling, newSoftware } from './software';
import type { Truck, Trucks } from './types';

/** A truck that was just looked at has not moved since. */
const REFRESH_MS = 500;
/**
 * Keyed by the first character of the road's city; a city that starts with another one needs an
 * entry here, or its plates begin with "undefined".
 */
const plates: Record<string, string> = { 四: '川A', 陕: '陕A', 广: '粤A', 浙: '浙A', 上: '沪A' };

/** What driving changes; a value set by hand stays in its place. */
type Driven = Pick<
  Truck,
  | 'seen'
  | 'since'
  | 'vehicleStatus'
  | 'longitude'
  | 'latitude'
  | 'address'
  | 'gpsAngle'
  | 'speed'
  | 'soc'
  | 'vcuSoc'
  | 'endurance'
  | 'mileage'
  | 'todayMileage'
  | 'todayEnergy'
  | 'residualHydrogen'
  | 'rechargeStatus'
  | 'voltage'
  | 'current'
>;

/** How a truck stood at the day's beginning, worked out once a day. */
const dayStarts = new WeakMap<Plan, { ends: number; start: Whereabouts }>();
/**
 * Keyed weakly by plan, so the starts of plans dropped by a reset can be freed.
 */
function atMidnight(plan: Plan, now: number) {
  const known = dayStarts.get(plan);
  if (known && now < known.ends) return known.start;
  // Kept within the plan's known life: a truck that began today counts from that moment, not from
  // midnight.
  const time = Math.min(Math.max(midnight(now), plan.began), knownUntil(plan, now));
  const start = whereabouts(plan, time);
  dayStarts.set(plan, { ends: midnight(now, 1), start });
  return start;
}

function driven(plan: Plan, { range, fuel, capacity }: TruckModel, now: number): Driven {
  const place = whereabouts(plan, knownUntil(plan, now));
  const dayStart = atMidnight(plan, now);
  const isCharging = place.activity === 'charging';
  const isDriving = place.activity === 'driving';
  // The share of energy left, 0 to 1, scales the range: a charge of 50 with a range of 300 gives
  // an endurance of 150.
  const left = fuel === 'electric' ? place.charge / 100 : place.hydrogen / capacity;
  const soc = Math.round(place.charge);
  // A lost truck reports zero coordinates and no address but otherwise goes on as usual. The
  // current is negative while charging.
  return {
    seen: plan.ended ?? now,
    since: place.since,
    vehicleStatus: isDriving ? 1 : 2,
    ...(plan.isLost
      ? { longitude: 0, latitude: 0, address: '' }
      : {
          longitude: Number(place.longitude.toFixed(6)),
          latitude: Number(place.latitude.toFixed(6)),
          address: addressOn(plan.road, place.distance),
        }),
    gpsAngle: place.gpsAngle,
    speed: Math.round(place.speed),
    soc,
    vcuSoc: soc,
    endurance: Math.round(left * range),
    mileage: oneDecimal(place.mileage),
    todayMileage: oneDecimal(place.mileage - dayStart.mileage),
    todayEnergy: oneDecimal(place.energy - dayStart.energy),
    residualHydrogen: oneDecimal(place.hydrogen),
    rechargeStatus: isCharging ? 1 : place.activity === 'full' ? 4 : 2,
    voltage: oneDecimal(540 + place.charge),
    current: isCharging ? -180 : isDriving ? oneDecimal(40 + place.speed) : 0,
  };
}

function newTruck(index: number, model: TruckModel, plan: Plan): Omit<Truck, keyof Driven> {
  const number = String(index + 1).padStart(5, '0');
  // Range and capacity are taken out so that the spread below does not put them on the truck; the
  // number of tyres becomes a list of pressures.
  const { range: _range, capacity: _capacity, tyres, ...facts } = model;
  // All of this follows from index, model and plan, so a reset brings back the same VINs, plates
  // and pressures. The factor 7919 shares no divisor with 90000, so the five digits repeat only
  // after 90000 trucks; index 0 gives 13761, index 1 gives 21680.
  return {
    id: index + 1,
    vin: `LZT${model.fuel === 'electric' ? 'EV' : 'FC'}6R${index % 10}2026${number}`,
    plateNumber: `${plates[plan.road.city[0]]}${String(10000 + ((index * 7919 + 3761) % 90000))}${model.fuel === 'electric' ? 'D' : 'F'}`,
    customNumbering: `${index + 1}号车`,
    ...facts,
    online: !isLaidUp(index),
    tirePressures: Array.from({ length: tyres }, (_, tyre) =>
      Number((2.7 + 0.7 * chance(index, 100 + tyre)).toFixed(2)),
    ),
    doors: 'close',
    air: 'close',
    airTemperature: 22,
    airMode: 'wind',
    airGear: 3,
    airMinutes: 10,
    airSince: 0,
    airCirculation: 'internal',
    preheat: 'close',
    topUp: 'close',
    autoTopUp: 'open',
    lowVoltage: 25.8,
    lowVoltageCharge: 88,
    chargeLimit: 100,
    maxLimitSoc: USUAL_LIMIT,
    chargeWarnFlag: true,
    chargeWarnSince: 0,
    ptoHandBrake: 'connected',
    ptoPower: 'unpowered',
    ptoSpeed: 1000,
    software: newSoftware(index),
    asleep: false,
    refuses: false,
    inBluetoothRange: index < YARD_TRUCKS,
  };
}

/**
 * A field given as undefined counts as not given.
 */
const isChange = (truck: Truck, fields: Partial<Truck>, field: keyof Truck) =>
  fields[field] !== undefined && fields[field] !== truck[field];

/** Rules that hold between a truck's own values, whoever set them. */
function settle(truck: Truck, set: Partial<Truck>, now: number) {
  // A truck put somewhere by hand stands still there, unless its speed or status was set as well.
  // `set` holds all values set so far, so this applies again at each refresh.
  const wasMoved = set.longitude !== undefined || set.latitude !== undefined;
  if (isInstalling(truck) || (wasMoved && set.speed === undefined && set.vehicleStatus === undefined)) {
    truck.speed = 0;
    if (truck.vehicleStatus === 1) truck.vehicleStatus = 2;
  }
  if (wasMoved && set.address === undefined) truck.address = addressAt(truck.longitude, truck.latitude);
  if (set.soc !== undefined && set.vcuSoc === undefined) truck.vcuSoc = set.soc;
  // This also replaces the `seen` that `change` stored when the truck went offline, once it is
  // back online.
  if (truck.online) truck.seen = now;
  else Object.assign(truck, { vehicleStatus: 3, speed: 0 });
  // `set` keeps its "open" and brings it back at each refresh, so this has to run after `set` is
  // laid over the truck.
  if (truck.air === 'open' && now > truck.airSince + truck.airMinutes * 60000) truck.air = 'close';
}

function newEntry(index: number, began: number) {
  const model = truckModels[index % truckModels.length];
  const plan = planOf(index, model);
  const truck = { ...newTruck(index, model, plan), ...driven(plan, model, began) } as Truck;
  const set: Partial<Truck> = {};
  // Even with nothing set by hand this is needed: it gives laid-up trucks their offline status
  // from the start.
  settle(truck, set, began);
  return { truck, model, plan, set, seen: began };
}

/** The simulated trucks. A reset makes them new; who listens to them goes on listening. */
export function createTrucks({ count }: { count: number }): Trucks & { reset(): void } {
  // Kept outside `reset`, which neither drops the listeners nor calls them.
  const listeners = new Set<(truck: Truck) => void>();
  const byVin = new Map<string, ReturnType<typeof newEntry>>();

  function reset() {
    const began = Date.now();
    for (let index = 0; index < count; index++) {
      const entry = newEntry(index, began);
      // VINs come out the same each time, so this replaces the old entry along with its values set
      // by hand.
      byVin.set(entry.truck.vin, entry);
    }
  }
  reset();

  function refreshed(entry: ReturnType<typeof newEntry>) {
    const now = Date.now();
    if (now - entry.seen >= REFRESH_MS) {
      entry.seen = now;
      // Later sources win: driven values first, then those set by hand. During an installation the
      // first source is false, which Object.assign ignores, so the truck stays as it stood.
      Object.assign(
        entry.truck,
        !isInstalling(entry.truck) && driven(entry.plan, entry.model, now),
        entry.set,
      );
      settle(entry.truck, entry.set, now);
    }
    return entry.truck;
  }

  return {
    reset,
    all: () => Array.from(byVin.values(), refreshed),
    get(vin) {
      const entry = byVin.get(vin);
      return entry && refreshed(entry);
    },
    history: createHistory((vin) => byVin.get(vin)?.plan),
    onChange(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    change(vin, fields) {
      const entry = byVin.get(vin);
      // An unknown VIN changes nothing and calls no listener.
      if (!entry) return undefined;
      // An air conditioner runs for its time from the moment it is switched on.
      const now = Date.now();
      // `fields` comes last, so a caller's own `airSince` or `seen` wins over the derived one.
      Object.assign(
        entry.set,
        fields.air === 'open' && { airSince: now },
        fields.online === false && { seen: now },
        isChange(entry.truck, fields, 'chargeWarnFlag') && { chargeWarnSince: now },
        fields,
      );
      // Compared before the refresh below, after which the truck would already hold the new limit.
      // The plan gets at least LOWEST_LIMIT, while the truck shows the number as it was set.
      if (isChange(entry.truck, fields, 'maxLimitSoc'))
        setLimit(entry.plan, Math.max(fields.maxLimitSoc!, LOWEST_LIMIT), now);
      // Forces the refresh even within REFRESH_MS, so that listeners see the new values.
      entry.seen = 0;
      refreshed(entry);
      listeners.forEach((listener) => listener(entry.truck));
      return entry.truck;
    },
  };
}
