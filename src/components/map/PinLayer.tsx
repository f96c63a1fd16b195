import { useMemo } from 'react';
import { isPlace, type Place } from '@/core/place';
import { useLayer } from './layer';
import type { Layers, PinKind } from './page/messages';

export interface MapPin extends Partial<Place> {
  id: string;
  kind: PinKind;
  /** Drawn in its stronger form, above the others. */
  highlighted?: boolean;
}

/** Ends and stops of a track. Keep a list that hasn't changed (`useMemo`). */
export function PinLayer({ pins, onPress }: { pins: MapPin[]; onPress?: (id: string) => void }) {
  const data = useMemo(() => {
    const rows: Layers['pins'] = [];
    for (const pin of pins) {
      if (isPlace(pin)) rows.push([pin.id, pin.kind, pin.longitude, pin.latitude, pin.highlighted ? 1 : 0]);
    }
    return rows;
  }, [pins]);
  useLayer('pins', data, (press) => press.kind === 'press' && onPress?.(press.id));
  return null;
}
