import { reqCreateOrder, type MallProduct } from '@/api/mall';

type Order = ReturnType<typeof reqCreateOrder>;

let onItsWay: { productId: MallProduct['productId']; answer: Order } | undefined;

export function sendOrder(...order: Parameters<typeof reqCreateOrder>) {
  const answer: Order = reqCreateOrder(...order).finally(() => {
    if (onItsWay?.answer === answer) onItsWay = undefined;
  });
  onItsWay = { productId: order[0], answer };
  return answer;
}

/** Whoever leaves before the answer and comes back meets his order again, and sends no second one. */
export const orderOnItsWay = (productId: MallProduct['productId']) =>
  onItsWay && onItsWay.productId === productId ? onItsWay.answer : undefined;
