import { settings } from './settings';

test('a phone that talks to a real cloud looks for nothing on itself', () => {
  expect(settings.environment).toBe('PROD_FMS');
  expect(JSON.stringify(settings)).not.toMatch(/127\.0\.0\.1|localhost/);
});
