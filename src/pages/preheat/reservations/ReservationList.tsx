/*
 * Lists reserved preheats page by page and lets the user call one off after a confirmation.
 * Pressing cancel on a card only puts its reservation into held, which opens the dialog;
 * confirming sends the request, and an accepted one reloads the pages. A refresh event from
 * elsewhere reloads them too. The caller supplies the wording, so that several screens can share
 * the list.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { cancelBatteryPreheat, getBatteryPreheatList, type PreheatReservation } from '@/api/operateTask';
import { ClearModal } from '@/components/dialogs/ClearModal';
import { PagedList } from '@/components/lists/PagedList';
import { accepted, Refusal } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { usePages } from '@/core/usePages';
import { batteryPreheatListRefresh } from '../events';
import { PreheatCard } from './PreheatCard';
import { nameOf } from './texts';

interface ReservationTexts {
  cancelled: string;
  refused: string;
  failed: string;
  /** Said beside the failure view, where a list does so. */
  notLoaded?: { refused: string; failed: string };
}

interface ReservationListProps {
  /** Reservations of this vehicle; without one those made for several at once. */
  vehicle?: { vin: string };
  texts: ReservationTexts;
  onPressDetail: (item: PreheatReservation) => void;
}

/** Reserved preheats, the newest first, each to be looked at and called off. */
export function ReservationList({ vehicle, texts, onPressDetail }: ReservationListProps) {
  const { notLoaded } = texts;
  const pages = usePages(
    async (current, pageSize) => {
      // An empty VIN is sent as undefined, yet the request keeps batchType 0: it is the vehicle
      // object, not its VIN, that decides between the two kinds.
      const choice = vehicle
        ? { batchType: 0 as const, vin: vehicle.vin || undefined }
        : { batchType: 1 as const };
      const reply = await getBatteryPreheatList({ current, pageSize, ...choice });
      const page = accepted(reply, notLoaded?.refused ?? '');
      return { records: page?.data ?? [], total: page?.total ?? 0 };
    },
    {
      chosenBy: vehicle?.vin,
      // Rows are told apart by id, whereas cancelling goes by orderNo.
      idOf: ({ id }) => id,
      keep: ['quiet'],
      atReturn: true,
      onFailed:
        notLoaded && ((error) => showToast(error instanceof Refusal ? error.message : notLoaded.failed)),
    },
  );
  // The subscription below is made once, so it goes through an effect event to reach the pages of
  // the latest render instead of those of the first.
  const reload = useEffectEvent(() => void pages.reload());
  useEffect(() => batteryPreheatListRefresh.on(() => reload()), []);

  const [held, setHeld] = useState<PreheatReservation>();
  const { isRunning, run } = useAction();
  const cancel = () => {
    // Without an order number there is nothing to cancel by, and no request goes out.
    const order = held?.orderNo;
    if (!order) return;
    void run(
      async (isHere) => {
        // The reply is judged before isHere is asked, so a refusal still reaches run and is
        // reported after the user has left. Success then stays silent, as both the toast and the
        // reload belong to the visible list.
        accepted(await cancelBatteryPreheat(order), texts.refused);
        if (!isHere()) return;
        showToast(texts.cancelled);
        void pages.reload();
      },
      { order, change: `取消${nameOf(held)}的电池预热`, failed: texts.failed },
    );
  };

  const { bottom } = useSafeAreaInsets();
  return (
    <>
      <PagedList
        pages={pages}
        empty="暂无预约"
        renderItem={({ item }) => (
          <PreheatCard
            item={item}
            isCancelling={isRunning(item.orderNo ?? '')}
            onPressDetail={onPressDetail}
            onPressCancel={setHeld}
          />
        )}
        contentContainerStyle={{ padding: getScaleWidth(14), paddingBottom: bottom }}
      />
      <ClearModal
        visible={!!held}
        title="提示"
        content="确认取消这次预约吗？"
        onClose={() => setHeld(undefined)}
        onConfirm={cancel}
      />
    </>
  );
}
