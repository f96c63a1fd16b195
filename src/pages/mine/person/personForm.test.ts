import { fittingNickname, formOf, missingIn, updateOf } from './personForm';

const user = {
  username: '老周',
  sex: 1,
  description: '准点',
  headImage: 'a.png',
  settingsArea: '广东省,东莞市#440000,441900',
};

test.each([
  ['十二个字以内不变', '十二个字以内不变'],
  ['一二三四五六七八九十一二三', '一二三四五六七八九十一二'],
  ['一二三四五六七八九十一😀', '一二三四五六七八九十一'],
  ['一二三四五六七👨‍👩‍👧三', '一二三四五六七'],
  ['一二三四五六七八九🇨🇳🇨🇳', '一二三四五六七八九'],
])('of the nickname %s stays %s', (typed, fitting) => {
  expect(fittingNickname(typed)).toBe(fitting);
});

test('sends what was loaded back as it came, and no picture where there is none', () => {
  const { headImage, ...rest } = user;
  expect(updateOf(formOf(user))).toEqual({ ...rest, headImages: headImage });
  expect(updateOf({ ...formOf(user), headImage: '' })).toEqual(rest);
});

test.each([
  [{ ...user, username: '  ' }, '请输入昵称'],
  [{ ...user, settingsArea: '' }, '请选择所在城市'],
  [{ ...user, settingsArea: '广东省,东莞市' }, '请选择所在城市'],
  [{ ...user, settingsArea: '台湾省,#710000,' }, '请选择所在城市'],
  [user, undefined],
])('asks for what is missing in %j: %s', (record, text) => {
  expect(missingIn(formOf(record))).toBe(text);
});
