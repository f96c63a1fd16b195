import { useEffect, useMemo } from 'react';
import { useIsInFront } from '@/core/inFront';
import { Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { useAnswer } from '@/core/useAnswer';
import type { SentChanges } from './sentChanges';

export const FAILED = '获取人员失败';

/** A list of people, loaded at each return to its screen, with what the user has changed since. */
export function usePeople<T>(changes: SentChanges<T>, load: () => Promise<T[]>, chosenBy = '') {
  const { changed, isRemoved } = changes.useChanges();
  const { data, reload, ...rest } = useAnswer(() => changes.ask(load), chosenBy, {
    atReturn: true,
    onAnswer: changes.take,
    onFailed: (error, kept) =>
      kept?.people.length && showToast(error instanceof Refusal ? error.message : FAILED),
  });
  // How a change has ended after its screen was left is looked up here.
  const isInFront = useIsInFront();
  useEffect(
    () => (isInFront ? changes.ended.on(() => void reload()) : undefined),
    [isInFront, changes, reload],
  );
  const people = useMemo(
    () => data?.people.filter((one) => !isRemoved(one)).map(changed),
    [data, changed, isRemoved],
  );
  return { people, reload, ...rest };
}
