/*
 * Checks that a sign-in stores its token before the vehicle socket reconnects, by recording the
 * token that the mocked socket is opened with.
 */
import { fakeCloud } from '@/testing/fakeCloud';
import { completeSignIn } from './signIn';

const mockTokens: string[] = [];
jest.mock('@/platform/vehicleSocket', () => ({
  openVehicleSocket(_: string, [token]: string[]) {
    mockTokens.push(token);
    return { close() {} };
  },
}));
jest.mock('@/digitalKey', () => ({ reinitDigitalKeyOnLogin: async () => true }));

test('the line to the truck opens with the token of whoever has just signed in', async () => {
  jest.useFakeTimers();
  fakeCloud({});
  await completeSignIn({ token: 'new', refreshToken: 'refresh' }, 'code');
  // Gives the reconnection, which `completeSignIn` doesn't await, time to open.
  await jest.advanceTimersByTimeAsync(50);
  expect(mockTokens).toEqual(['Bearer new']);
});
