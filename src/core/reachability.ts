import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { network } from '@/platform/network';
import { createEvent } from './event';
import { useIsInFront } from './inFront';

/** One lost answer is everyday on the road; two in a row say that the cloud can't be reached. */
const LOST_IN_A_ROW = 2;

let lost = 0;
let answeredAt = 0;
let returns = 0;
const changed = createEvent();
const returned = createEvent();

export const isReachable = () => lost < LOST_IN_A_ROW;

function count(next: number) {
  const before = isReachable();
  lost = next;
  if (isReachable() === before) return;
  if (!before) giveChance();
  changed.emit();
}

function giveChance() {
  returns++;
  returned.emit();
}

// In a short moment without a network no second answer need have been lost, but what was opened then was.
network.onChange((online) => online && giveChance());

/** The cloud has answered, whatever it said. */
export function noteAnswer() {
  answeredAt = Date.now();
  count(0);
}

/** A request came to nothing. That says something about the cloud only if it has been silent ever since. */
export function noteLoss(sentAt: number) {
  // An answer that lies ahead came before the clock was set back.
  if (sentAt >= answeredAt || answeredAt > Date.now()) count(lost + 1);
}

/** Heard when a lost cloud answers again: what could not be loaded meanwhile can be now. */
export const onCloudReturn = (listener: () => void) => changed.on(() => isReachable() && listener());

/** Heard then, and when the phone has its network back after however short a time: a single loss may be made good. */
export const onSecondChance = returned.on;

export const useCloudReachable = () => useSyncExternalStore(changed.on, isReachable);

/** How often a lost cloud has answered again, or the phone has got its network back. */
export const cloudReturns = () => returns;

/** A request that came to nothing. */
export interface Loss {
  /** What `cloudReturns` said when it was sent. */
  at: number;
  /** Nobody has asked again since. */
  isNewest: () => boolean;
}

/** Whether what could not be had may be had now: a lost cloud answers again, and the user sees it. */
export function useIsDueAgain(loss: Loss | undefined) {
  const isDue = useSyncExternalStore(returned.on, cloudReturns) > (loss?.at ?? Infinity);
  return useIsInFront() && isDue;
}

/** Asks then again. */
export function useCloudReturn(loss: Loss | undefined, ask: () => unknown) {
  const isDue = useIsDueAgain(loss);
  const askAgain = useEffectEvent(() => loss?.isNewest() && ask());
  useEffect(() => {
    if (isDue) askAgain();
  }, [isDue]);
}
