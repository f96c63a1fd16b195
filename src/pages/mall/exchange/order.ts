import { reqCreateOrder, type MallProduct } from '@/api/mall';

type Order = ReturnType<typeof reqCreateOrder>;
type ProductId = MallProduct['productId'];

let onItsWay: { productId: ProductId; answer: Order } | undefined;
/** Gifts whose last order got no answer: it may stand, and nobody wants to pay twice. */
const unanswered = new Set<ProductId>();

export function sendOrder(...order: Parameters<typeof reqCreateOrder>) {
  const [productId] = order;
  const answer: Order = reqCreateOrder(...order)
    .catch((error) => {
      unanswered.add(productId);
      throw error;
    })
    .finally(() => {
      if (onItsWay?.answer === answer) onItsWay = undefined;
    });
  onItsWay = { productId, answer };
  return answer;
}

/** Whoever leaves before the answer and comes back meets his order again, and sends no second one. */
export const orderOnItsWay = (productId: ProductId) =>
  onItsWay && onItsWay.productId === productId ? onItsWay.answer : undefined;

/** Until the user has seen his orders, he can't know whether he still has to order. */
export const mayHaveOrdered = (productId: ProductId) => unanswered.has(productId);
export const ordersSeen = () => unanswered.clear();
