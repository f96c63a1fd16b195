import { httpClient } from '@/core/http';
import { asSent, number, or, page, read, record, text, type Read } from '@/core/read';
import { deliveryAddress } from './deliveryAddress';

const family = '/app/points-mall/v1.0';

export const mallProduct = record({
  productId: asSent,
  name: text,
  image: text,
  requiredPoints: or(number, 0),
  /** Pieces that are left, as far as the cloud says. */
  stock: number,
  soldNum: or(number, 0),
  /** HTML; the whole text has a request of its own. */
  description: text,
});

/** A gift that points are exchanged for. */
export type MallProduct = Read<typeof mallProduct>;

export interface ProductQuery {
  /** 0 all gifts, 1 those that the user can have now. */
  queryType: 0 | 1;
  current: number;
  pageSize: number;
}

export const exchangeOrder = record({
  orderNumber: asSent,
  /** One of `OrderStatus`, or whatever the cloud thinks of next. */
  status: number,
  name: text,
  images: text,
  /** For one piece. */
  points: or(number, 0),
  num: or(number, 0),
  placeTime: text,
  shippingCharge: or(number, 0),
  /** Who brings it, and its number there. */
  company: text,
  logisticsId: text,
  address: deliveryAddress,
});

/** A gift on its way, or received. */
export type ExchangeOrder = Read<typeof exchangeOrder>;

export const OrderStatus = { waiting: 1, sent: 2, received: 3 } as const;

export interface OrderQuery {
  current: number;
  pageSize: number;
  /** One of `OrderStatus`; 0 all orders. */
  status?: number;
}

export const reqProductList = (query: ProductQuery) =>
  read(httpClient.get(`${family}/product/list`, { ...query }), page(mallProduct));

/** What the gift is, as HTML. */
export const reqProductDetail = (productId: MallProduct['productId']) =>
  read(httpClient.get(`${family}/product/detail`, { productId }), text);

export const reqOrderList = ({ status, ...query }: OrderQuery) =>
  read(httpClient.get(`${family}/order/list`, { ...query, ...(status && { status }) }), page(exchangeOrder));

export const reqCreateOrder = (
  productId: MallProduct['productId'],
  addressId: string | number | undefined,
  num: number,
) => httpClient.post(`${family}/order/add`, { productId, addressId, num });

export const reqConfirmOrder = (orderNumber: ExchangeOrder['orderNumber']) =>
  httpClient.post(`${family}/order/confirm`, { orderNumber });
