import { useEffect, useMemo, useRef, useState } from 'react';
import { reqRegeoLocation } from '@/api/address';
import { logError } from '@/core/log';
import { cloudReturns, useCloudReturn, type Loss } from '@/core/reachability';

interface Located {
  lng?: number;
  lat?: number;
}

const UNKNOWN = '未知位置';
const keyOf = ({ lng, lat }: Located) => `${lng},${lat}`;

/**
 * Records with the street where each took place, asked for with one request whenever new places come in. The records
 * don't wait for it: until then, and without a position, there is no `address`.
 */
export function usePlaced<T extends Located>(rows: T[], nameless = UNKNOWN): (T & { address?: string })[] {
  const [streets, setStreets] = useState<ReadonlyMap<string, string>>(new Map());
  const asked = useRef(new Set<string>());
  const [loss, setLoss] = useState<Loss>();
  const [returns, setReturns] = useState(0);

  useEffect(() => {
    const places = rows.filter((row) => row.lng && row.lat && !asked.current.has(keyOf(row)));
    if (!places.length) return;
    const keys = places.map(keyOf);
    keys.forEach((key) => asked.current.add(key));
    const at = cloudReturns();
    const name = (found?: (string | undefined)[]) =>
      setStreets(
        (known) =>
          new Map([...known, ...keys.map((key, index) => [key, found?.[index] ?? UNKNOWN] as const)]),
      );

    reqRegeoLocation(places.map(({ lng, lat }) => ({ longitude: lng!, latitude: lat! }))).then(
      ({ data }) => name(data?.address),
      (error) => {
        logError('[places]', error);
        name();
        // The next load tries once more, and so does the cloud's return.
        keys.forEach((key) => asked.current.delete(key));
        setLoss({ at, isNewest: () => true });
      },
    );
  }, [rows, returns]);
  useCloudReturn(loss, () => {
    setLoss(undefined);
    setReturns(returns + 1);
  });

  return useMemo(() => {
    const addressOf = (row: T) => {
      const street = streets.get(keyOf(row));
      return street === '' ? nameless : street;
    };
    return rows.map((row) => ({ ...row, address: addressOf(row) }));
  }, [rows, streets, nameless]);
}
