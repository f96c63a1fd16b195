import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { AppEvent } from './event';
import { useIsInFront } from './inFront';

/**
 * Runs after a change that `event` tells of: at once where the screen is in front, else when the user is back. A screen
 * that is `outdated` from the start also runs it as it opens. Without an event it never does.
 */
export function useWhenChanged(
  event: AppEvent<void> | undefined,
  run: () => void,
  { outdated = false } = {},
) {
  const [changes, setChanges] = useState(Number(outdated));
  const followed = useRef(0);
  const isInFront = useIsInFront();
  const follow = useEffectEvent(run);
  useEffect(() => event?.on(() => setChanges((count) => count + 1)), [event]);
  useEffect(() => {
    if (!isInFront || followed.current === changes) return;
    followed.current = changes;
    follow();
  }, [isInFront, changes]);
}
