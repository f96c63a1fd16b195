/*
 * Pins down how typed, pasted and deleted text turns into a code of up to six digits. The first
 * table feeds enterCode the old code and the field's new text; the second checks the text that
 * textOfBox builds from a single box, in the form that enterCode takes.
 */
import { enterCode, textOfBox } from './codeEntry';

// Columns are name, code before, reported text, code after and kind. For "12" and "312" the added
// part is "3", which goes to the end and gives "123". From "123456" to "12345678" the added "78"
// counts as typing, so only the 8 replaces the last digit.
test.each([
  ['the first digit', '', '4', '4', 'digit'],
  ['the last digit', '12345', '123456', '123456', 'digit'],
  ['two digits typed before the field was drawn again', '12', '1234', '1234', 'digit'],
  ['a digit typed in front of the others', '12', '312', '123', 'digit'],
  ['a seventh digit', '123456', '1234567', '123457', 'digit'],
  ['a seventh and an eighth at once', '123456', '12345678', '123458', 'digit'],
  ['Backspace', '123', '12', '12', 'deleted'],
  ['Backspace in the middle', '123', '13', '12', 'deleted'],
  ['a letter', '12', '12x', '12', 'refused'],
  ['a letter as the sixth', '12345', '12345x', '12345', 'refused'],
  ['a letter over a whole code', '123456', '123456x', '12345', 'refused'],
  ['a code filled in by the phone', '', '654321', '654321', 'whole'],
  ['a code filled in over what was typed', '61', '654321', '654321', 'whole'],
  ['a code pasted behind what was typed', '12', '12345678', '345678', 'whole'],
  ['a code pasted over another', '123456', '123456654321', '654321', 'whole'],
  ['a code filled in over one that ends alike', '123456', '123457', '123457', 'whole'],
  ['a code with blanks', '', ' 654 321\n', '654321', 'whole'],
  ['eight digits', '', '12345678', '345678', 'whole'],
  ['six characters that are no code', '', 'ab12cd', 'ab12cd', 'whole'],
  ['the whole message', '', '【栎澄汽车】验证码 654321，5 分钟内有效，请勿告诉他人。', '654321', 'whole'],
])('%s', (_, before, text, code, kind) => {
  expect(enterCode(before, text)).toEqual({ code, kind });
});

// Columns are name, code, box index, the box's text and the result. Box 1 of "1234" holds "2", so
// "92" adds "9" and gives "12349". A result may exceed six digits, as "1234567" does, because
// shortening is left to enterCode.
test.each([
  ['a digit in the next box', '12', 2, '3', '123'],
  ['a digit in a box further on', '123', 4, '4', '1234'],
  ['a digit behind the one of a filled box', '1234', 1, '29', '12349'],
  ['a digit in front of it', '1234', 1, '92', '12349'],
  ['the same digit again', '12', 1, '22', '122'],
  ['digits typed before the next box had the focus', '12', 0, '123', '123'],
  ['an emptied box', '123', 1, '', '123'],
  ['a seventh digit', '123456', 5, '67', '1234567'],
  ['a code filled in by the phone', '1', 1, '654321', '654321'],
])('%s', (_, code, index, text, whole) => {
  expect(textOfBox(code, index, text)).toBe(whole);
});
