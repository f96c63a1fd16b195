import { mineModel } from '@/store/models/mineModel';
import { getShowNumber } from './getShowNumber';
import { Utils } from './Utils';

test.each([
  [0, '0', '#F45757'],
  [null, '--', '#F45757'],
  [undefined, '--', '#1EB636'],
  [12.04, '12.0', '#F45757'],
  [29.9, '29.9', '#F45757'],
  [30, '30', '#1EB636'],
  [55.25, '55.3', '#1EB636'],
  [100, '100', '#1EB636'],
  [100.1, '--', '#F00'],
  [255, '--', '#F00'],
])('a state of charge of %s', (value, text, color) => {
  expect(Utils.getSoc(value)).toBe(text);
  expect(Utils.getSocColor(value)).toBe(color);
});

test('a vehicle is shown by the number that the user has chosen, never by the other one', () => {
  const vehicle = { plateNumber: '陕A12345D', customNumbering: '' };
  expect(getShowNumber(vehicle)).toBe('陕A12345D');
  mineModel.changeState({ isShowId: true });
  expect(getShowNumber(vehicle)).toBe('--');
  expect(getShowNumber(vehicle, false)).toBe('陕A12345D');
  expect(getShowNumber(undefined)).toBe('--');
});
