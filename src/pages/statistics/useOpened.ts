import { useEffect, useState } from 'react';

/** False while a screen slides in: its charts would make that stutter. */
export function useOpened(afterMs: number) {
  const [isOpened, setOpened] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setOpened(true), afterMs);
    return () => clearTimeout(timer);
  }, [afterMs]);
  return isOpened;
}
