import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';

/** Runs each time the screen comes to the front, the first time included. */
export function useOnFocus(run: () => void) {
  const isFocused = useIsFocused();
  const onFocus = useEffectEvent(run);
  useEffect(() => {
    if (isFocused) onFocus();
  }, [isFocused]);
}
