/*
 * Offers the vehicle types for a test drive and checks a booking. The tree and the check both draw
 * on seriesOf, so a type that the tree shows is one that the booking accepts. The first check that
 * fails decides the answer.
 */
import type { TrialBooking } from '@/api/testDrive';
import type { CloudPart } from '../context';
import { dealers } from '../outlets';
import { fail, ok } from '../reply';
import { isMobile } from './signIn';
import { seriesOf } from './vehicleTypes';

const testDrive: CloudPart = (app, cloud) => {
  const family = '/app/app-foundation/v1.0/booking';

  app.get(`${family}/vehicle-type-tree`, async (request) => ok(seriesOf(request)));

  app.post<{ Body: Partial<TrialBooking> }>(`${family}/add`, async (request) => {
    const account = cloud.requireAccount(request);
    const { vehicleTypeId, cityId, dealerId, phone = '', code = '' } = request.body ?? {};
    const types = seriesOf(request).flatMap(({ vehicleTypes }) => vehicleTypes);
    // Ids are compared as text, so 11 and '11' are the same type, and a missing id matches none.
    if (!types.some((type) => String(type.vehicleTypeId) === String(vehicleTypeId)))
      return fail('车型不存在');
    if (!cityId) return fail('请选择城市');
    if (!dealers.some(({ id }) => String(id) === String(dealerId))) return fail('经销商不存在');
    if (!isMobile(phone)) return fail('请输入正确的联系电话');
    // Only a number other than the account's own has to be proved with a text message code.
    if (phone !== account.phone) {
      const outcome = cloud.texts.use(phone, code);
      if (!outcome.right) return fail(outcome.reason);
    }
    return ok(null);
  });
};
export default testDrive;
