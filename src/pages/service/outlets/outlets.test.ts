/*
 * Checks the pure functions beside it with small tables: an address becomes a region, a region
 * becomes the city id of a request, and an outlet gets its distance text. No cloud or storage is
 * involved; the regions are a made-up tree of three provinces.
 */
import { distanceFromPhone } from './distance';
import { cityIdOf, matchRegion } from './regions';

const city = (value: number, label: string) => ({ value, label });
/**
 * Three shapes of a province: one listed as its own city, one with several cities, and one without
 * any children.
 */
const cities = [
  { ...city(110000, '北京市'), children: [city(110100, '北京市')] },
  { ...city(510000, '四川省'), children: [city(510100, '成都市'), city(510600, '德阳市')] },
  { ...city(710000, '台湾省') },
];

// In the third row 朝阳区 fits no city, so the province's name is tried and finds 110100. In the
// fourth the missing city counts as an empty text, which every name includes, so the first city
// wins.
test.each([
  ['the located city', { province: '四川省', city: '德阳市' }, [510000, 510600]],
  ['a shorter name of it', { province: '四川', city: '德阳' }, [510000, 510600]],
  ['a district of a municipality', { province: '北京市', city: '朝阳区' }, [110000, 110100]],
  ['the first one without a city', { province: '四川省' }, [510000, 510100]],
  ['no city where none fits', { province: '四川省', city: '绵阳市' }, [510000, undefined]],
  ['no city where there is none', { province: '台湾省', city: '台北市' }, [710000, undefined]],
])('a region is matched by %s', (_, address, value) =>
  expect(matchRegion(cities, address)?.value).toEqual(value),
);

// An empty province has to be turned away before the search, or it would match the first one.
test.each([{}, { province: '', city: '成都市' }, { province: '海南省' }])('%j matches no region', (address) =>
  expect(matchRegion(cities, address)).toBeUndefined(),
);

// Stored values may be texts, so '-1' has to mean the whole country as -1 does.
test.each([
  [[-1, -1], undefined],
  [['-1', '-1'], undefined],
  [[510000, undefined], undefined],
  [[510000, 510100], 510100],
])('the region %j asks for city %s', (value, id) => expect(cityIdOf({ label: [], value })).toBe(id));

const phone = { longitude: 104, latitude: 30 };
const elsewhere = { longitude: 105, latitude: 30 };
// 1450 m is 1.45 km, which a binary fraction holds as slightly less; plain rounding to one digit
// would give 1.4. In the last two rows the list was asked for elsewhere, so its distance of 9 is
// ignored.
test.each([
  ['not known without the phone', { distance: 1250 }, {}, phone, '--'],
  ['as the cloud counts it from there, halves up', { distance: 1250 }, phone, phone, '1.3'],
  ['also where a fraction is a little less', { distance: 1450 }, phone, phone, '1.5'],
  ['0 as it is', { distance: 0 }, phone, phone, '0'],
  ['missing as it is', {}, phone, phone, ''],
  ['counted anew for a list of another place', { distance: 9, ...phone }, phone, elsewhere, '0'],
  ['unknown for a station without a place there', { distance: 9 }, phone, elsewhere, ''],
])('a distance is %s', (_, outlet, from, askedAt, text) =>
  expect(distanceFromPhone(outlet, from, askedAt)).toBe(text),
);
