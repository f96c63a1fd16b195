import { useEffect, useRef, useState } from 'react';
import { DOUBLE_TAP_MS } from './doubleTap';
import { errorText } from './errorText';
import { createEvent } from './event';
import { isInForeground } from './foreground';
import { useIsInFront } from './inFront';
import { logError } from './log';
import { useNewest } from './newest';
import { isRefused, Refusal } from './reply';
import { currentSession } from './session';
import { isYounger } from './time';
import { showToast, tellFailedChange } from './toast';

/** A change has failed, or has ended after its user had left the screen: what he looks at now may be out of date. */
export const changeMissed = createEvent();

type Order = string | number;

type Press = {
  /** Which row or switch it is for, where there are several: only the same one waits for itself. */
  order?: Order;
  /** Said in place of a technical failure. */
  failed?: string;
} & (
  | {
      /** What is changed, and for whom: "取消张三的用车权限". By this name the user hears elsewhere that it has failed. */
      change: string;
      asks?: undefined;
    }
  | { /** Nothing is changed: a failure doesn't follow the user. */ asks: true; change?: undefined }
);

/**
 * Runs what a press starts: the same press meanwhile does nothing, nor does the second of a double tap, while others run
 * beside it. The work asks `isHere` before it goes on after an answer, since the user may have left the screen.
 *
 *     const { busy, run } = useAction();
 *     run(async (isHere) => {
 *       accepted(await reqVehicleAdd(form), '提交失败！');
 *       if (isHere()) onSubmitted();
 *     }, { change: `绑定${plateNumber}`, failed: '提交失败！' });
 */
export function useAction() {
  /** Each order, and whether it changes something. */
  const running = useRef(new Map<Order, boolean>());
  const lastPress = useRef<{ order?: Order; at: number }>({ at: 0 });
  /** Failures of changes that ran side by side say which one they mean. */
  const hasCompany = useRef(false);
  const [orders, setOrders] = useState<ReadonlySet<Order>>(() => new Set());
  const mounted = useNewest();
  const isInFront = useIsInFront();
  const isSeen = useRef(isInFront);
  useEffect(() => void (isSeen.current = isInFront));

  const run = async (
    work: (isHere: () => boolean) => Promise<unknown>,
    { order = '', change, failed }: Press,
  ) => {
    const { at, order: before } = lastPress.current;
    lastPress.current = { order, at: Date.now() };
    const isSecondTap = before === order && isYounger(at, DOUBLE_TAP_MS);
    if (isSecondTap || running.current.has(order)) return;

    const note = () => setOrders(new Set(running.current.keys()));
    if (change) hasCompany.current = [...running.current.values()].includes(true);
    running.current.set(order, !!change);
    note();
    const isHere = mounted.follow();
    const session = currentSession();
    let hasFailed = false;
    try {
      await work(isHere);
    } catch (error) {
      const hasWords = error instanceof Refusal;
      hasFailed = true;
      if (!hasWords) logError('[action]', error);
      const isShown = isHere() && isSeen.current;
      if (isShown && !(change && (hasCompany.current || !isInForeground()))) {
        showToast((!hasWords && failed) || errorText(error));
      } else if (change && session === currentSession()) {
        const reason = hasWords && error.reason ? `：${error.reason}` : '';
        // Without an answer it may have been done all the same.
        tellFailedChange(change + (isRefused(error) ? `失败${reason}` : '可能没有成功，请查看'));
      }
    }
    if (change && (hasFailed || !isHere() || !isSeen.current)) changeMissed.emit();
    running.current.delete(order);
    note();
  };
  return { busy: orders.size > 0, isRunning: (order: Order) => orders.has(order), run };
}
