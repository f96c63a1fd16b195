import { typedPhone } from './phoneNumber';

test.each([
  ['138000000012', '13800000001'],
  ['+86 138-0000-0001', '13800000001'],
  ['008613800000001', '13800000001'],
  ['86 138 0000 0001', '13800000001'],
  ['1380000', '1380000'],
])('the number put in as "%s" reads %s', (text, phone) => expect(typedPhone(text)).toBe(phone));
