import { useMemo } from 'react';
import { isPlace, type Place } from '@/core/place';
import { useLayer } from './layer';
import type { Layers } from './page/messages';
import { short } from './places';

export interface TrackPiece {
  /** The speed's band, from 0 (slow) to 4. */
  band: number;
  points: Partial<Place>[];
}

/** A line along the points of each piece, coloured by speed. Keep a list that hasn't changed (`useMemo`). */
export function TrackLayer({ pieces }: { pieces: TrackPiece[] }) {
  const data = useMemo(
    () =>
      pieces.map(({ band, points }): Layers['track'][number] => [
        band,
        points.flatMap((point) => (isPlace(point) ? [short(point.longitude), short(point.latitude)] : [])),
      ]),
    [pieces],
  );
  useLayer('track', data);
  return null;
}
