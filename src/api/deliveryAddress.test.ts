/*
 * Runs two address requests against a faked cloud, checking what one sends and how the other's
 * reply is read.
 */
import { fakeCloud } from '@/testing/fakeCloud';
import { reqAddressList, reqAddressRemove } from './deliveryAddress';

const family = '/app/app-foundation/v1.0/address-manage';

test('an address is removed by its id in the body, and a missing list counts as an empty one', async () => {
  const { requests } = fakeCloud({
    [`DELETE ${family}/delete`]: { code: 200 },
    [`GET ${family}/list`]: { code: 200, data: null },
  });
  await reqAddressRemove(7);
  // The removal has to stay the first request made, as it is looked up by position.
  expect(requests[0].body).toEqual({ id: 7 });
  expect((await reqAddressList()).data).toEqual([]);
});
