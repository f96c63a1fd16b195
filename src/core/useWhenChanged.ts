import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { AppEvent } from './event';

/**
 * Runs after a change that `event` tells of: at once where the screen is in front, else when the user is back. A screen
 * that is `outdated` from the start also runs it as it opens.
 */
export function useWhenChanged(event: AppEvent<void>, run: () => void, { outdated = false } = {}) {
  const [changes, setChanges] = useState(Number(outdated));
  const followed = useRef(0);
  const isFocused = useIsFocused();
  const follow = useEffectEvent(run);
  useEffect(() => event.on(() => setChanges((count) => count + 1)), [event]);
  useEffect(() => {
    if (!isFocused || followed.current === changes) return;
    followed.current = changes;
    follow();
  }, [isFocused, changes]);
}
