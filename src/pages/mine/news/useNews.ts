import { useEffect, useEffectEvent } from 'react';
import { getSystemNews, getVehicleNews, type MessageRecord } from '@/api/message';
import { useIsInFront } from '@/core/inFront';
import { DataBus, DataBusType } from '@/core/bus';
import { Refusal } from '@/core/reply';
import { usePages } from '@/core/usePages';
import { newsArrived } from '@/services/newsTask';

/** System notices, or the vehicles' reminders. */
export type MessageKind = 1 | 2;

/** The messages of a kind, or only the reminders of one type; loaded anew each time that the user comes to them. */
export function useNews(kind: MessageKind, typeId?: number | string) {
  const pages = usePages<MessageRecord>(
    async (current, pageSize) => {
      const ask = kind === 1 ? getSystemNews : getVehicleNews;
      const { data, total, error } = await ask({
        current,
        pageSize,
        ...(typeId !== undefined && { typeId }),
      });
      if (error) throw new Refusal('获取消息失败！');
      return { records: data, total };
    },
    { size: 12, idOf: ({ id }) => id, keepsWhenEmpty: true, atReturn: true },
  );

  const isInFront = useIsInFront();
  const refresh = useEffectEvent(() => {
    if (isInFront) void pages.reload();
  });
  useEffect(() => {
    // Whoever taps a notification here stays, and looks for its message.
    const subscription = DataBus.subscribe({
      type: DataBusType.ON_OPEN_MESSAGE,
      callback: () => refresh(),
      replay: false,
    });
    const forget = newsArrived.on(() => refresh());
    return () => {
      subscription.unsubscribe();
      forget();
    };
  }, []);

  // The failure stays on view until the next answer.
  return { ...pages, retry: pages.reload };
}
