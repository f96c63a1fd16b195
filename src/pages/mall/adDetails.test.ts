import { detailStack } from './adDetails';

const known = ['Home', 'FireInfo', 'CheckIn', 'MineCredits'];
const detailsOf = (recommend: object) => detailStack({ activityId: 7, recommend }, known);

it('opens a web page over Home, shared under its own address', () => {
  expect(detailsOf({ buttonType: 1, routes: 'http://x/a', name: '名称', desc: '说明' })).toEqual([
    { name: 'Home' },
    {
      name: 'FireInfo',
      params: { url: 'http://x/a', data: { name: '名称', desc: '说明', detail: 'http://x/a' } },
    },
  ]);
});

it('opens the named screens over Home in their order, each with the whole record', () => {
  const recommend = { buttonType: 2, routes: ['CheckIn', ' MineCredits', 'NotInThisVersion'] };
  const params = { data: { activityId: 7, recommend } };
  expect(detailsOf(recommend)).toEqual([
    { name: 'Home' },
    { name: 'CheckIn', params },
    { name: 'MineCredits', params },
  ]);
});

it.each([
  ['a web page without an address', { buttonType: 1 }],
  ['screens without a name', { buttonType: 2, routes: undefined }],
  ['only screens that this version lacks', { buttonType: 2, routes: [''] }],
  ['a button of an unknown type', { buttonType: 3, routes: 'http://x' }],
])('opens nothing for %s', (_, recommend) => {
  expect(detailsOf(recommend)).toBeUndefined();
});
