import { useEffect, useState } from 'react';

/** True for as long as something goes on, and for some time after. */
export function useHold(isOn: boolean, ms: number) {
  const [isHeld, setHeld] = useState(isOn);
  if (isOn && !isHeld) setHeld(true);
  useEffect(() => {
    if (isOn || !isHeld) return;
    const timer = setTimeout(() => setHeld(false), ms);
    return () => clearTimeout(timer);
  }, [isOn, isHeld, ms]);
  return isHeld;
}
