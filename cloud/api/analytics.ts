import type { CloudPart } from '../context';
import { fail, ok } from '../reply';

/** Events are only counted in the journal. They come without a sign-in, too. */
const analytics: CloudPart = (app) => {
  app.post<{ Body: { key?: string; event?: string; value?: string } }>(
    '/app/app-foundation/v1.0/visit-point/save',
    async ({ body }) => {
      const { key, event, value } = body ?? {};
      return [key, event, value].every((field) => typeof field === 'string')
        ? ok(null)
        : fail('埋点数据不完整');
    },
  );
};
export default analytics;
