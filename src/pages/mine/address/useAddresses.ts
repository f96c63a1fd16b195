import { useEffect, useState } from 'react';
import { reqAddressList, type DeliveryAddress } from '@/api/deliveryAddress';
import { createEvent } from '@/core/event';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { accepted, Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { useOnFocus } from '@/core/useOnFocus';

/** An address has changed after the user had left its form: the list that he is back on loads again. */
export const addressChangedLate = createEvent();

const FAILED = '请求地址列表失败!';

/** The user's addresses as the cloud has them, asked for anew whenever he comes to the screen. */
export function useAddresses() {
  const [records, setRecords] = useState<DeliveryAddress[]>([]);
  const [running, setRunning] = useState<'load' | 'pull' | undefined>('load');
  const [failed, setFailed] = useState(false);
  const begin = useNewest();

  const [actions] = useState(() => {
    const load = async (kind: 'load' | 'pull', noAnswer: string) => {
      const isNewest = begin();
      setRunning(kind);
      setFailed(false);
      try {
        const found = accepted(await reqAddressList(), FAILED);
        if (isNewest()) setRecords(found);
      } catch (error) {
        if (!isNewest()) return;
        logError('[地址]', error);
        if (kind === 'load') showToast(error instanceof Refusal ? error.message : noAnswer);
        setFailed(true);
      }
      if (isNewest()) setRunning(undefined);
    };
    return {
      load: () => load('load', '请求地址列表异常!'),
      retry: () => load('load', FAILED),
      pull: () => load('pull', FAILED),
    };
  });
  useOnFocus(() => void actions.load());
  useEffect(() => addressChangedLate.on(() => void actions.load()), [actions]);
  return { records, running, failed, ...actions };
}
