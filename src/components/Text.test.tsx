/*
 * Tests how TextInput keeps a limit of twelve, counted in UTF-16 units. Finished text is cut at
 * once with a toast, pinyin stays on view while the owner gets the cut text, and leaving the field
 * cuts what is left over.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { toasts } from '@/testing/screen';
import { TextInput } from './Text';

const TOO_LONG = '最多输入12个字符';
const hear = jest.fn();

/**
 * Stores what it is told, as a real owner does. The input shows unfinished typing only while its
 * value equals the text it last reported.
 */
function Name({ before = '' }: { before?: string }) {
  const [name, setName] = useState(before);
  return (
    <TextInput
      accessibilityLabel="姓名"
      value={name}
      onChangeText={(text) => {
        hear(text);
        setName(text);
      }}
      maxLength={12}
      tooLong={TOO_LONG}
    />
  );
}

const field = () => screen.getByLabelText('姓名');
const type = (text: string) => fireEvent.changeText(field(), text);

beforeEach(() => {
  toasts.length = 0;
  hear.mockClear();
});

// The family emoji takes 8 units, so 7 + 8 passes twelve and it goes whole, with the character
// after it. A flag takes 4, and 9 + 4 is 13.
test.each([
  ['twelve characters fit', '一二三四五六七八九十甲乙', '一二三四五六七八九十甲乙'],
  ['the thirteenth goes', '一二三四五六七八九十甲乙丙', '一二三四五六七八九十甲乙'],
  ['no emoji is split', '一二三四五六七八九十一😀', '一二三四五六七八九十一'],
  ['nor one of several parts', '一二三四五六七👨‍👩‍👧三', '一二三四五六七'],
  ['nor a flag', '一二三四五六七八九🇨🇳🇨🇳', '一二三四五六七八九'],
  ['capitals and digits are no pinyin', 'LZ0123456789AB', 'LZ0123456789'],
])('finished text is cut at once: %s', (_, typed, left) => {
  render(<Name />);
  type(typed);
  expect(field().props.value).toBe(left);
  expect(hear).toHaveBeenLastCalledWith(left);
  expect(toasts).toEqual(typed === left ? [] : [TOO_LONG]);
});

// The first row is 13 units long, with U+2006 between the syllables, and becomes 4 characters.
test.each([
  ['an iPhone', 'ou\u2006yang\u2006na\u2006na', '欧阳娜娜'],
  ['an apostrophe', "欧阳zhang'san'feng", '欧阳张三丰'],
  ['no mark between them', '阿卜杜热西提买zhuang', '阿卜杜热西提买庄'],
])('pinyin stays whole until it has become characters: %s', (_, pinyin, name) => {
  render(<Name />);
  type(pinyin);
  expect(field().props.value).toBe(pinyin);
  // What would be sent now keeps the limit.
  expect(hear.mock.lastCall[0]).toHaveLength(12);
  type(name);
  expect(field().props.value).toBe(name);
  expect(toasts).toEqual([]);
});

test('pinyin that never became characters is cut when the field is left', () => {
  render(<Name />);
  type('ou\u2006yang\u2006na\u2006na');
  fireEvent(field(), 'blur');
  expect(field().props.value).toBe('ou\u2006yang\u2006na\u2006n');
  expect(toasts).toEqual([TOO_LONG]);
});

// The value has 16 characters but no change event came, so there is nothing unfinished to cut on
// blur.
test('a longer name that was picked stays whole', () => {
  render(<Name before="李师傅（成都龙泉驿区二号充电站）" />);
  fireEvent(field(), 'blur');
  expect(field().props.value).toBe('李师傅（成都龙泉驿区二号充电站）');
  expect(hear).not.toHaveBeenCalled();
});
