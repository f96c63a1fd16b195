import { useState } from 'react';

/** A sheet's own state, which begins anew at each opening: with a value, or with what a function then finds. */
export function useAtOpening<T>(open: boolean, start: T | (() => T)) {
  const state = useState(start);
  const [wasOpen, setWasOpen] = useState(open);
  if (open !== wasOpen) {
    setWasOpen(open);
    if (open) state[1](start);
  }
  return state;
}
