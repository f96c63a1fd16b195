import type { DeliveryAddress } from '@/api/deliveryAddress';
import type { MallProduct } from '@/api/mall';

export const tooFewPoints = (points: number) => `积分不足, 当前可用积分${points}`;

/** Why there can't be one piece more. A balance that isn't known yet is the cloud's to judge. */
export function whyNotMore(
  { stock = 1, requiredPoints }: MallProduct,
  quantity: number,
  points: number = Infinity,
) {
  if (quantity + 1 > stock) return '已达到最大兑换数量';
  return points < (quantity + 1) * requiredPoints ? tooFewPoints(points) : undefined;
}

interface Wish {
  product: MallProduct;
  address?: DeliveryAddress;
  /** 0: the balance didn't even cover one piece when it was first known. */
  quantity: number;
  points?: number;
}

/** Why the gift can't be ordered. The stock is the cloud's to judge: the phone's figure may be old. */
export function whyNotExchange({ product, address, quantity, points = Infinity }: Wish) {
  if (address?.id === undefined) return '请选择收货地址';
  if (product.productId === undefined) return '商品信息错误';
  if (points < (quantity || 1) * product.requiredPoints) return tooFewPoints(points);
  return quantity === 0 ? '兑换数量错误' : undefined;
}

/** The chosen address as the user's list has it now; before any was chosen, his default one. */
export const addressNow = (addresses: DeliveryAddress[], chosen?: DeliveryAddress) =>
  addresses.find(({ id, isDefault }) => (chosen ? String(id) === String(chosen.id) : isDefault));
