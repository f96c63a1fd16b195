import { useEffect, useEffectEvent, useState } from 'react';
import { appShell } from '@/platform/appShell';

const startOfDay = () => new Date().setHours(0, 0, 0, 0);
const nextDay = () => new Date().setHours(24, 0, 0, 0);

/** A timer may come a moment early. */
const MARGIN_MS = 100;

/** The local midnight at which the present day began; a screen that stays open over the next one hears of it. */
export function useToday(onNewDay: () => void) {
  const [today, setToday] = useState(startOfDay);
  const look = useEffectEvent(() => {
    const now = startOfDay();
    if (now === today) return;
    setToday(now);
    onNewDay();
  });

  useEffect(() => {
    const timer = setTimeout(() => look(), nextDay() - Date.now() + MARGIN_MS);
    // Timers stand still while the phone sleeps.
    const stop = appShell.onAppState((state) => {
      if (state === 'active') look();
    });
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [today]);
  return today;
}
