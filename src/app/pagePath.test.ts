import { pagePathOf } from './pagePath';

const stack = (name: string, state?: object) => ({ type: 'stack', index: 0, routes: [{ name, state }] });
const tabs = (names: string[], index: number, state?: object) => ({
  type: 'tab',
  index,
  routes: names.map((name, at) => ({ name, state: at === index ? state : undefined })),
});

it.each([
  ['a screen with a title', stack('Settings'), ['Settings'], ['设置']],
  ['a screen without one', stack('VehicleCtrlRecords'), ['VehicleCtrlRecords'], ['VehicleCtrlRecords']],
  ["Home's car tab", stack('Home', tabs(['discover', 'car'], 1)), ['Home', 'car'], ['首页', '爱车']],
  [
    'a feed inside a tab',
    stack('Home', tabs(['discover'], 0, tabs(['Recommend', 'PopSci'], 1))),
    ['Home', 'discover', 'PopSci'],
    ['首页', '发现', '科普'],
  ],
  [
    'a tab that bears the name of a page',
    stack('ScreenNews', tabs(['Settings'], 0)),
    ['ScreenNews', 'Settings'],
    ['消息', 'Settings'],
  ],
  ['a tab bar that has not been drawn yet', stack('Home'), ['Home'], ['首页']],
])('names %s', (_, state, pageKeys, pageTitles) => {
  expect(pagePathOf(state as never)).toEqual({ pageKeys, pageTitles });
});
