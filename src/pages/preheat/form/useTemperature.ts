import { useEffect, useState } from 'react';
import { DataStorage } from '@/core/storage';

export const MAX_TEMPERATURE = 12;
export const DEFAULT_TEMPERATURE = 3;

/** The last temperature of a form, which the phone remembers under `key`. */
export function useTemperature(key: string) {
  const [temperature, setTemperature] = useState(DEFAULT_TEMPERATURE);
  useEffect(() => {
    void DataStorage.get(key).then((text) => {
      const stored = parseInt(text ?? '', 10);
      if (stored >= 0 && stored <= MAX_TEMPERATURE) setTemperature(stored);
    });
  }, [key]);

  const change = (value: number) => {
    setTemperature(value);
    void DataStorage.save(key, String(value));
  };
  return { temperature, change, reset: () => setTemperature(DEFAULT_TEMPERATURE) };
}
