import { httpClient } from '@/core/http';
import { asSent, flag, list, or, read, record, text, type Read } from '@/core/read';

const family = '/app/app-foundation/v1.0/address-manage';

export const deliveryAddress = record({
  id: asSent,
  name: or(text, ''),
  phone: or(text, ''),
  /** Two or three region names, the largest first, with one blank between them. */
  city: or(text, ''),
  address: or(text, ''),
  isDefault: or(flag, false),
});

/** Where the user's gifts from the points mall go. */
export type DeliveryAddress = Read<typeof deliveryAddress>;
export type NewAddress = Omit<DeliveryAddress, 'id'>;

/** The whole list, the cloud's order. */
export const reqAddressList = (page?: number) =>
  read(httpClient.get(`${family}/list`, { current: page || 1 }), list(deliveryAddress));

export const reqAddressAdd = (record: NewAddress) => httpClient.post(`${family}/save`, record);

export const reqAddressEdit = (record: DeliveryAddress) => httpClient.put(`${family}/edit`, record);

export const reqAddressRemove = (id: DeliveryAddress['id']) => httpClient.delete(`${family}/delete`, { id });
