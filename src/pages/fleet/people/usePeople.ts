import { useMemo } from 'react';
import { Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { useAnswer } from '@/core/useAnswer';
import type { SentChanges } from './sentChanges';

export const FAILED = '获取人员失败';

/** A list of people, loaded at each return to its screen, with what the user has changed since. */
export function usePeople<T>(changes: SentChanges<T>, load: () => Promise<T[]>, chosenBy = '') {
  const { changed, isRemoved } = changes.useChanges();
  const { data, ...rest } = useAnswer(() => changes.ask(load), chosenBy, {
    atReturn: true,
    onAnswer: changes.take,
    onFailed: (error, kept) =>
      kept?.people.length && showToast(error instanceof Refusal ? error.message : FAILED),
  });
  const people = useMemo(
    () => data?.people.filter((one) => !isRemoved(one)).map(changed),
    [data, changed, isRemoved],
  );
  return { people, ...rest };
}
