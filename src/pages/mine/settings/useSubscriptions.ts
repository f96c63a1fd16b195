import { useState } from 'react';
import { reqMessageTypes, reqSubscribe, type MessageTypeSubscription } from '@/api/messageTypes';
import { logError } from '@/core/log';
import { accepted, Refusal } from '@/core/reply';
import { useAction } from '@/core/useAction';
import { useAnswer } from '@/core/useAnswer';
import { NewsTask } from '@/services/newsTask';

type Id = MessageTypeSubscription['id'];

/** The kinds of message with their switches. */
export function useSubscriptions() {
  const [types, setTypes] = useState<MessageTypeSubscription[]>();
  const [failed, setFailed] = useState(false);
  const { isRunning, run } = useAction();
  const { busy, reload } = useAnswer(
    async () => {
      const { records } = accepted(await reqMessageTypes(), '获取消息失败！') ?? {};
      if (!records) throw new Error('no message types');
      return records;
    },
    '',
    {
      onAnswer: (records) => {
        setTypes(records);
        setFailed(false);
      },
      // Refused, the screen keeps what it has; after a first load that is nothing.
      onFailed: (error, kept) => setFailed(!(error instanceof Refusal && kept)),
    },
  );

  const put = (id: Id, subscribe: boolean) =>
    setTypes((all) => all?.map((type) => (type.id === id ? { ...type, subscribe } : type)));

  const toggle = ({ id, name, subscribe }: MessageTypeSubscription) =>
    run(
      async (isHere) => {
        put(id, !subscribe);
        try {
          accepted(await reqSubscribe(id, !subscribe), '设置失败');
        } catch (error) {
          // On the screen itself the error page tells it, however late the user comes back to it.
          if (!isHere()) throw error;
          logError('[消息通知]', error);
          put(id, subscribe);
          return setFailed(true);
        }
        // The app's unread count follows.
        await NewsTask.getMessageTypes().catch(() => setFailed(true));
      },
      { order: id, change: `${subscribe ? '关闭' : '开启'}${name}` },
    );

  const isBusy = ({ id = '' }: MessageTypeSubscription) => isRunning(id);
  return { types, isBusy, loading: busy, failed, load: reload, toggle };
}
