import { formOf, missingIn, updateOf } from './personForm';

const user = {
  username: '老周',
  sex: 1,
  description: '准点',
  headImage: 'a.png',
  settingsArea: '广东省,东莞市#440000,441900',
};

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
