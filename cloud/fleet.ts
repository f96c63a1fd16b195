import { createTrucks } from './vehicles';
import type { Truck, Trucks } from './vehicles/types';

/** The trucks, and their listeners, as one thing that outlives a reset: only the simulation inside is new. */
export function createFleet(count: number) {
  const listeners = new Set<(truck: Truck) => void>();

  const begin = (): Trucks => {
    const trucks = createTrucks({ count });
    trucks.onChange((truck) => listeners.forEach((listener) => listener(truck)));
    return trucks;
  };
  let current = begin();

  return {
    all: () => current.all(),
    get: (vin: string) => current.get(vin),
    charges: (vin: string, from: number, to: number) => current.charges(vin, from, to),
    change: (vin: string, fields: Partial<Truck>) => current.change(vin, fields),
    onChange(listener: (truck: Truck) => void) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    reset: () => void (current = begin()),
  };
}
