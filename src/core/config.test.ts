import { hostBase, loadUrl } from './config';

it.each([
  ['/app-api/user/info', `${hostBase}/app/app-foundation/v1.0/user/info`],
  ['/api/v1.0/authorization/app/token', `${hostBase}/api/v1.0/authorization/app/token`],
  ['/app-api/a/app-api/b', `${hostBase}/app/app-foundation/v1.0/a/app-api/b`],
  ['https://pictures.test/app-api/table.json', 'https://pictures.test/app-api/table.json'],
])('sends %s to %s', (path, address) => expect(loadUrl(path)).toBe(address));
