import { useEffect, useState } from 'react';
import { errorText } from '@/core/errorText';
import type { Reader } from '@/core/read';
import { Refusal } from '@/core/reply';
import { DataStorage, getStoredJson } from '@/core/storage';
import { showToast } from '@/core/toast';
import { useAnswer } from '@/core/useAnswer';

/**
 * An answer that a driver needs at the roadside too: the phone keeps the last one, shows it at once and refreshes it.
 * Without a network it stays; a refusal takes its place.
 */
export function useKeptAnswer<T>(key: string, reader: Reader<T>, ask: () => Promise<T>) {
  const [kept, setKept] = useState<T>();
  useEffect(() => void getStoredJson(key, reader).then(setKept), [key, reader]);

  const answer = useAnswer(async () => {
    try {
      const data = await ask();
      void DataStorage.save(key, JSON.stringify(data));
      return { data };
    } catch (error) {
      const data = error instanceof Refusal ? undefined : await getStoredJson(key, reader);
      if (!data) throw error;
      return { data, notRefreshed: errorText(error) };
    }
  }, key);
  useEffect(() => {
    if (answer.data?.notRefreshed) showToast(answer.data.notRefreshed);
  }, [answer.data]);

  return {
    data: answer.data ? answer.data.data : kept,
    failed: answer.failed,
    refreshing: answer.refreshing,
    reload: answer.pull,
  };
}
