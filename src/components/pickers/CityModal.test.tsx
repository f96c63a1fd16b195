/*
 * Drives the city sheet as a screen would, with the region tree answered by a fake cloud, and
 * looks at what "确定" hands to onSubmit. One test follows a sheet through late data and turned
 * wheels, the other tries defaults that fit only partly or not at all.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { useEffect, useState } from 'react';
import { reqCityTree } from '@/api/region';
import { fakeCloud, later, settle } from '@/testing/fakeCloud';
import { show, turn } from '@/testing/screen';
import { cityOptions, type CityOption } from './cities';
import { CityModal } from './CityModal';
import type { OptionValues } from './OptionWheels';

/**
 * The parent comes from the id: 510600 / 10000 is 51.06, floored to 51, which gives 510000.
 * Without a longitude the latitude is undefined too.
 */
const city = (id: number, name: string, longitude?: number) => ({
  id,
  name,
  parentId: Math.floor(id / 10000) * 10000,
  longitude,
  latitude: longitude && 30,
});
const regions = [
  { id: 110000, name: '北京市', children: [city(110100, '北京市', 116)] },
  { id: 510000, name: '四川省', children: [city(510100, '成都市', 104), city(510600, '德阳市', 104.4)] },
  { id: 710000, name: '台湾省', children: [] },
];

/**
 * Shared by the tests and cleared before each, since the last one reads the first recorded call.
 */
const onSubmit = jest.fn();
beforeEach(() => onSubmit.mockClear());

/** As its screens do: the regions load while the sheet may be open already. */
function Screen({ chosen }: { chosen?: OptionValues }) {
  const [cities, setCities] = useState<CityOption[]>([]);
  useEffect(() => void reqCityTree().then(({ data }) => setCities(cityOptions(data))), []);
  return <CityModal open cityList={cities} defaultValue={chosen} onClose={jest.fn()} onSubmit={onSubmit} />;
}

const confirm = () => fireEvent.press(screen.getByText('确定'));

test('"确定" returns the rows in the bands, also when they came after opening', async () => {
  const reply = later<object>();
  // The reply is held back until reply.answer, so the first "确定" meets an empty list.
  fakeCloud({ 'GET /app/app-foundation/v1.0/vehicle-station/region-tree': () => reply.promise });
  show(<Screen chosen={['510000', '510600']} />);
  confirm();
  expect(onSubmit).toHaveBeenLastCalledWith({ label: [undefined, undefined], value: [undefined, undefined] });

  await act(async () => {
    reply.answer({ code: 200, data: regions });
    await settle();
  });
  confirm();
  // The default was given as texts, yet the ids come back as the numbers of the rows found. It
  // also survived the time without rows.
  const deyang = {
    label: ['四川省', '德阳市'],
    value: [510000, 510600],
    longitude: 104.4,
    latitude: 30,
  };
  expect(onSubmit).toHaveBeenLastCalledWith(deyang);

  // Turning the province drops the city beneath it, so 510600 gives way to the first city of 北京市.
  turn('省份', '北京市');
  confirm();
  expect(onSubmit).toHaveBeenLastCalledWith(expect.objectContaining({ value: [110000, 110100] }));
  // A province without cities leaves the second place undefined.
  turn('省份', '台湾省');
  confirm();
  expect(onSubmit).toHaveBeenLastCalledWith(expect.objectContaining({ value: [710000, undefined] }));
});

// -1 matches no province, so both wheels fall back to their first row. In the last case 510000 is
// found but 110100 isn't among its cities, so only the city falls back, to 510100.
test.each([
  ['nothing', undefined, 110100],
  ['all regions', [-1, -1], 110100],
  ['a city of another province', [510000, 110100], 510100],
])('begins after %s with the first that fits', async (_, chosen, expected) => {
  fakeCloud({
    'GET /app/app-foundation/v1.0/vehicle-station/region-tree': { code: 200, data: regions },
  });
  show(<Screen chosen={chosen} />);
  await act(settle);
  confirm();
  expect(onSubmit.mock.calls[0][0].value[1]).toBe(expected);
});
