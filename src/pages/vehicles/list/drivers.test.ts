import { fleetVehicle } from '@/api/vehicle';
import { fakeCloud, later, settle } from '@/testing/fakeCloud';
import { bindDrivers, loadDrivers } from './drivers';

const FAMILY = '/app/app-vehicle-manager/v1.0/fleet-info';
const ok = (data: unknown = null) => ({ code: 200, msg: '', data });
const truck = fleetVehicle({ vin: 'A', userList: [{ userId: 1 }] })!;

test('a binding leaves whom others have bound meanwhile; who asks for the drivers then hears its outcome', async () => {
  const bound = later<object>();
  let drivers = [{ userId: 1 }, { userId: 4 }];
  fakeCloud({
    [`POST ${FAMILY}/addDriver`]: ({ body }) => {
      drivers = body.userIds.map((userId: number) => ({ userId }));
      return bound.promise;
    },
    [`GET ${FAMILY}/vehicle`]: () => ok([{ vin: 'A', userList: drivers }]),
    [`GET ${FAMILY}/driver`]: ok([
      { userId: 2, appIdentity: 1 },
      { userId: 3, appIdentity: 2 },
    ]),
  });
  const heard = jest.fn();
  void bindDrivers('A', [{ userId: 2 }], [{ userId: 1 }]);
  void loadDrivers(truck).then(heard);
  await settle();
  expect(heard).not.toHaveBeenCalled();
  bound.answer(ok());
  await settle();
  expect(heard).toHaveBeenCalledWith({
    bound: [4, 2].map((userId) => expect.objectContaining({ userId })),
    drivers: [expect.objectContaining({ userId: 2 })],
  });
});
