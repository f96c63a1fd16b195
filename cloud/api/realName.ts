import { photographedPerson } from '../company/people';
import type { CloudPart } from '../context';
import { fail, ok } from '../reply';
import { isUploaded } from '../uploads';

const sampleCard = { ...photographedPerson, valid: '2020.06.18-2040.06.18' };

interface Sides {
  idCardFront?: string;
  idCardReverse?: string;
}

const realName: CloudPart = (app, cloud) => {
  const missingSide = ({ idCardFront, idCardReverse }: Sides) => {
    if (!isUploaded(cloud, idCardReverse)) return '请上传身份证人像面';
    if (!isUploaded(cloud, idCardFront)) return '请上传身份证国徽面';
    return undefined;
  };

  app.post<{ Body: Sides }>('/app/app-vehicle-manager/v2.0/fleet-info/person/identity', async (request) => {
    cloud.requireAccount(request);
    const missing = missingSide(request.body ?? {});
    return missing ? fail(missing) : ok(sampleCard);
  });

  app.post<{ Body: Sides & { name?: string } }>(
    '/app/app-foundation/v1.0/user/approve-identity-V2',
    async (request) => {
      const account = cloud.requireAccount(request);
      const missing = missingSide(request.body ?? {});
      if (missing) return fail(missing);
      if (request.body.name?.trim() !== sampleCard.name) return fail('姓名与身份证不一致');
      Object.assign(account, { authStatus: 1, name: sampleCard.name, idCardNumber: sampleCard.idCard });
      return ok(null);
    },
  );

  app.post('/app/app-foundation/v1.0/user/cancel-approve-identity', async (request) => {
    const account = cloud.requireAccount(request);
    Object.assign(account, { authStatus: 0, idCardNumber: undefined });
    return ok(null);
  });
};
export default realName;
