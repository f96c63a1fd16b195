import type { CloudPart } from '../context';
import { ok, Refusal } from '../reply';
import radio from './radio';
import { keyRequests } from './requests';

const accessKey = process.env.EXPO_PUBLIC_KEY_SERVICE_TEST_ACCESS_KEY ?? '';
const secretKey = process.env.EXPO_PUBLIC_KEY_SERVICE_TEST_SECRET_KEY ?? '';

/** The digital-key service: only a phone's key module talks to it, with the app's own credentials. */
const keyService: CloudPart = async (app, cloud) => {
  app.post<{ Params: { name: string }; Body: unknown[] }>('/key-service/:name', async (request) => {
    const { headers, params, body } = request;
    if (headers['x-access-key'] !== accessKey || headers['x-secret-key'] !== secretKey) {
      throw new Refusal(401, '钥匙服务凭证无效');
    }
    const account = cloud.company.accounts.find(({ id }) => String(id) === headers['x-user-id']);
    if (!account) throw new Refusal(401, '用户不存在');
    const [deviceId, mobileBrand, mobileModel] = JSON.parse(decodeURIComponent(String(headers['x-device'])));
    const requests = keyRequests(cloud, { account, device: { deviceId, mobileBrand, mobileModel } });
    if (!Object.hasOwn(requests, params.name) || !Array.isArray(body)) throw new Refusal(404, '没有这个请求');
    return ok(requests[params.name as keyof typeof requests](...body));
  });
  await radio(app, cloud);
};
export default keyService;
