import { useRef } from 'react';

/** Acts as the finger comes down. A screen reader's press has no such moment: it acts when it comes. */
export function useEarlyPress(act: () => void) {
  const hasActed = useRef(false);
  return {
    onPressIn: () => {
      hasActed.current = true;
      act();
    },
    onPress: () => {
      if (!hasActed.current) act();
      hasActed.current = false;
    },
  };
}
