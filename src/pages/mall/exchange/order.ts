import { reqCreateOrder, type MallProduct } from '@/api/mall';

type Order = ReturnType<typeof reqCreateOrder>;
type ProductId = MallProduct['productId'];

const onTheirWay = new Map<ProductId, Order>();
/** Gifts whose last order got no answer: it may stand, and nobody wants to pay twice. */
const unanswered = new Set<ProductId>();

export function sendOrder(...order: Parameters<typeof reqCreateOrder>) {
  const [productId] = order;
  const answer: Order = reqCreateOrder(...order)
    .catch((error) => {
      unanswered.add(productId);
      throw error;
    })
    .finally(() => onTheirWay.delete(productId));
  onTheirWay.set(productId, answer);
  return answer;
}

/** Whoever leaves before the answer and comes back meets his order again, and sends no second one. */
export const orderOnItsWay = (productId: ProductId) => onTheirWay.get(productId);

/** Until the user has seen his orders, he can't know whether he still has to order. */
export const mayHaveOrdered = (productId: ProductId) => unanswered.has(productId);
export const ordersSeen = () => unanswered.clear();
