import { push } from '@/platform/push';
import { wechat } from '@/platform/wechat';
import { startSdks } from './startSdks';

jest.mock('@/platform/wechat', () => ({ wechat: { register: jest.fn() } }));
jest.mock('@/platform/push', () => ({
  push: {
    start: jest.fn(),
    isNotificationEnabled: async () => true,
    getRegistrationId: async () => undefined,
    onNotification: jest.fn(),
  },
}));

test('push starts once, also when a second Home asks meanwhile or the first try failed', async () => {
  const register = jest.mocked(wechat.register).mockRejectedValueOnce(new Error('微信未响应'));
  await expect(startSdks()).rejects.toThrow('微信未响应');
  expect(push.start).not.toHaveBeenCalled();

  register.mockResolvedValue(true);
  await Promise.all([startSdks(), startSdks()]);
  await startSdks();
  expect(push.start).toHaveBeenCalledTimes(1);
  expect(push.onNotification).toHaveBeenCalledTimes(1);
});
