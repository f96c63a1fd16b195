/*
 * Runs the finder's hook against a fake cloud whose region tree is empty, so the first list is
 * that of the whole country. Later pages hang on a promise that the test answers itself, which
 * lets it close and reopen the picker in between.
 */
import { act, renderHook } from '@testing-library/react-native';
import { saveTokenSession } from '@/core/session';
import { fakeCloud, later, settle } from '@/testing/fakeCloud';
import { useFinder } from './useFinder';

const REGIONS = 'GET /app/app-foundation/v1.0/vehicle-station/region-tree';
const page = (name: string) => ({ records: [{ id: name, name }], total: 1 });
const deyang = { label: ['四川省', '德阳市'], value: [510000, 510600] };

test('a city that comes late closes no picker but its own, and is named once its stations are there', async () => {
  await saveTokenSession('token');
  fakeCloud({ [REGIONS]: { code: 200, msg: '', data: [] } });
  const late = later<ReturnType<typeof page>>();
  // The first call is answered at once; all later ones share the late promise.
  const ask = jest.fn(() => late.promise).mockResolvedValueOnce(page('全国的'));
  const { result } = renderHook(() => useFinder('station_city', ask));
  await act(settle);
  const shown = () => [result.current.region.label[1], result.current.pages.rows[0].name];
  expect(shown()).toEqual(['全部', '全国的']);

  act(result.current.openPicker);
  // Not awaited: choose ends after the page has come, and that is still held back.
  await act(async () => void result.current.choose(deyang));
  await act(settle);
  act(result.current.closePicker);
  act(result.current.openPicker);
  expect(shown()).toEqual(['全部', '全国的']);

  // Closing the picker gave up the wait for this city, so its page changes the list but leaves the
  // reopened picker alone.
  late.answer(page('德阳的'));
  await act(settle);
  expect(shown()).toEqual(['德阳市', '德阳的']);
  expect(result.current.isChoosing).toBe(true);

  // A province may have no cities.
  await act(
    async () => void result.current.choose({ label: ['台湾省', undefined], value: [710000, undefined] }),
  );
  // The shared promise is already answered, so this choice finishes at once and closes its own
  // picker.
  await act(settle);
  expect(result.current.region.label[0]).toBe('台湾省');
  expect(result.current.isChoosing).toBe(false);
});
