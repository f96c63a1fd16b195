import { GetDistance } from '@/core/distance';
import { createEvent } from '@/core/event';
import { logError } from '@/core/log';
import type { Place } from '@/core/place';

export interface Spot extends Place {
  /** Missing while nobody knows it. */
  address?: string[];
}

/** Nearer than this the map has only settled. */
const MOVED_M = 1;

/** The point under the pin in the middle of a map, with its own address. */
export function createPin(start: Spot, addressOf: (place: Place) => Promise<string[]>) {
  let spot = start;
  let isMoving = false;
  let asking: Place | undefined;
  const changed = createEvent<Spot>();
  const put = (next: Spot) => {
    spot = next;
    changed.emit(spot);
  };

  const pin = {
    spot: () => spot,
    changed,
    onMove: () => void (isMoving = true),

    async onIdle({ longitude, latitude }: Place) {
      const place = { longitude, latitude };
      isMoving = false;
      const isSame = GetDistance(latitude, longitude, spot.latitude, spot.longitude) < MOVED_M;
      // The address that the form came with holds until the pin moves.
      if (isSame && (spot.address || asking)) return changed.emit(spot);
      asking = place;
      put(place);
      const address = await addressOf(place).catch((error) => {
        logError('[位置选择]', error);
        return undefined;
      });
      if (asking !== place) return;
      asking = undefined;
      put({ ...place, address });
    },

    /** For an address that could not be had. */
    askAgain: () => void (isMoving || pin.onIdle(spot)),

    /** The point once the map rests and its address has come, or failed to. */
    settled: () =>
      new Promise<Required<Spot>>((resolve) => {
        const look = () => {
          if (isMoving || asking) return;
          stop();
          resolve({ ...spot, address: spot.address ?? [] });
        };
        const stop = changed.on(look);
        look();
      }),
  };
  return pin;
}

/** "1.25km" from a kilometre on, else whole or tenths of metres; "--m" while there is none. */
export function distanceText(metres: number) {
  if (!metres) return '--m';
  return metres > 1000 ? `${(metres / 1000).toFixed(2)}km` : `${Number(metres.toFixed(1))}m`;
}
