import type { CloudPart } from '../context';
import { fail, ok } from '../reply';

interface Event {
  key?: string;
  event?: string;
  /** A JSON text. */
  value?: string;
  userId?: number;
}

/** Events are only counted in the journal, but for what a phone says of itself. They come without a sign-in, too. */
const analytics: CloudPart = (app, cloud) => {
  app.post<{ Body: Event }>('/app/app-foundation/v1.0/visit-point/save', async ({ body }) => {
    const { key, event, value, userId } = body ?? {};
    if (![key, event, value].every((field) => typeof field === 'string')) return fail('埋点数据不完整');
    if (key === 'Sync_Status') {
      const { statusKey, value: isOn } = JSON.parse(value!);
      const account = cloud.company.accounts.find(({ id }) => id === userId);
      if (account && statusKey === 'Notification') account.allowsNotifications = isOn === true;
    }
    return ok(null);
  });
};
export default analytics;
