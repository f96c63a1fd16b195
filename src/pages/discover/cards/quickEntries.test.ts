/*
 * Presses every entry that quickEntriesOf returns and compares where each one leads, for a filled
 * newer list, an older list alone, and no entries.
 */
import type { AppNavigation } from '@/core/navigation';
import { quickEntriesOf } from './quickEntries';

const mockCharge = jest.fn();
// The inner arrow puts off reading mockCharge until a press, because this factory can run before
// the constant above is set.
jest.mock('@/core/openXingXing', () => ({ openXingXing: () => mockCharge('charging') }));

const entries = (count: number) => Array.from({ length: count }, (_, index) => ({ title: `${index}` }));

test.each([
  ['newer', entries(5), entries(3), ['ServiceStation', 'Maintenance', 'charging', 'BookATrial', undefined]],
  ['older', [], entries(4), ['ServiceStation', 'BookATrial', 'charging', undefined]],
  ['no', [], [], []],
])('the %s entries lead where their place says', (_, fastEntryListV2, fastEntryList, expected) => {
  const navigate = jest.fn();
  const navigation = { navigate } as unknown as AppNavigation;
  const found = quickEntriesOf({ bannerList: [], fastEntryListV2, fastEntryList }).map(({ open }) => {
    // Both mocks are cleared before each press, so the first recorded call belongs to this entry.
    // An entry without an action leaves none and yields undefined, as the fifth newer one does.
    [navigate, mockCharge].forEach((mock) => mock.mockClear());
    open?.(navigation);
    return (navigate.mock.calls[0] ?? mockCharge.mock.calls[0])?.[0];
  });
  expect(found).toEqual(expected);
});
