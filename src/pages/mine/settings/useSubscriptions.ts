import { useEffect, useRef, useState } from 'react';
import { reqMessageTypes, reqSubscribe, type MessageTypeSubscription } from '@/api/messageTypes';
import { logError } from '@/core/log';
import { useNewest } from '@/core/newest';
import { accepted, Refusal } from '@/core/reply';
import { NewsTask } from '@/services/newsTask';

type Id = MessageTypeSubscription['id'];

/** The kinds of message with their switches, each with at most one change on its way. */
export function useSubscriptions() {
  const [types, setTypes] = useState<MessageTypeSubscription[]>();
  const [busy, setBusy] = useState<Id[]>([]);
  const [loading, setLoading] = useState(true);
  const [failed, setFailed] = useState(false);
  const isKnown = useRef(false);
  const running = useRef(new Set<Id>());
  const begin = useNewest();

  const [load] = useState(() => async () => {
    const isNewest = begin();
    setLoading(true);
    try {
      const { records } = accepted(await reqMessageTypes(), '获取消息失败！') ?? {};
      if (!isNewest()) return;
      setFailed(!records);
      if (!records) return;
      isKnown.current = true;
      setTypes(records);
    } catch (error) {
      if (!isNewest()) return;
      logError('[消息通知]', error);
      // Refused, the screen keeps what it has; after a first load that is nothing.
      setFailed(!(error instanceof Refusal && isKnown.current));
    } finally {
      if (isNewest()) setLoading(false);
    }
  });
  useEffect(() => void load(), [load]);

  const put = (id: Id, subscribe: boolean) =>
    setTypes((all) => all?.map((type) => (type.id === id ? { ...type, subscribe } : type)));

  const toggle = async ({ id, subscribe }: MessageTypeSubscription) => {
    if (running.current.has(id)) return;
    running.current.add(id);
    setBusy([...running.current]);
    put(id, !subscribe);
    let isDone = false;
    try {
      accepted(await reqSubscribe(id, !subscribe), '获取消息失败！');
      isDone = true;
      // The app's unread count follows.
      await NewsTask.getMessageTypes();
    } catch (error) {
      logError('[消息通知]', error);
      if (!isDone) put(id, subscribe);
      setFailed(true);
    }
    running.current.delete(id);
    setBusy([...running.current]);
  };

  return { types, busy, loading, failed, load, toggle };
}
