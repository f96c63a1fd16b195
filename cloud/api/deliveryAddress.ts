import type { DeliveryAddress, NewAddress } from '@/api/deliveryAddress';
import type { Account, AllFields, CloudPart } from '../context';
import { fail, ok } from '../reply';
import { isMobile } from './signIn';

const deliveryAddress: CloudPart = (app, cloud) => {
  const family = '/app/app-foundation/v1.0/address-manage';
  let nextId = 1;
  cloud.onReset(() => (nextId = 1));

  const isWhole = ({ name, phone, city, address }: Partial<NewAddress> = {}) =>
    [name, city, address].every((text) => text?.trim()) && isMobile(phone);

  const find = ({ addresses }: Account, { id }: Partial<DeliveryAddress> = {}) =>
    addresses.find((address) => String(address.id) === String(id));

  /** What is kept of a form. A new default takes the place of the former one. */
  function kept(
    { addresses }: Account,
    { name, phone, city, address, isDefault }: NewAddress,
  ): AllFields<NewAddress> {
    if (isDefault) addresses.forEach((other) => (other.isDefault = false));
    return { name, phone, city, address, isDefault: !!isDefault };
  }

  app.get(`${family}/list`, async (request) => ok(cloud.requireAccount(request).addresses));

  app.post<{ Body: NewAddress }>(`${family}/save`, async (request) => {
    const account = cloud.requireAccount(request);
    if (!isWhole(request.body)) return fail('收货地址信息不完整');
    account.addresses.unshift({ id: nextId++, ...kept(account, request.body) });
    return ok(null);
  });

  app.put<{ Body: DeliveryAddress }>(`${family}/edit`, async (request) => {
    const account = cloud.requireAccount(request);
    const known = find(account, request.body);
    if (!known) return fail('收货地址不存在');
    if (!isWhole(request.body)) return fail('收货地址信息不完整');
    Object.assign(known, kept(account, request.body));
    return ok(null);
  });

  app.delete<{ Body: Partial<DeliveryAddress> }>(`${family}/delete`, async (request) => {
    const account = cloud.requireAccount(request);
    const known = find(account, request.body);
    if (!known) return fail('收货地址不存在');
    account.addresses = account.addresses.filter((address) => address !== known);
    return ok(null);
  });
};
export default deliveryAddress;
