import type { Company } from '../context';
import { textTime } from '../time';
import type { Key } from './keys';
import { everyPermission } from './permissions';

const DAY = 86400000;
const FOR_EVER = '2106-01-01 00:00:00';

/** Who drove the truck for its owner. Not all of them have the app. */
const drivers = [
  '张师傅',
  '唐建军',
  '刘国栋',
  '欧阳志远',
  '杨柳',
  '邓小川',
  '何文',
  'Alex 陈',
  '谢东',
  '彭师傅（夜班）',
  '曾庆丰',
  '田野',
  '石磊',
];

/** The keys that one owner has given away: some in force in every state, and more former ones. */
export function givenKeys(company: Company) {
  const giver = company.byPhone('13800000007');
  const [vin] = giver?.vehicles.keys() ?? [];
  if (!giver || !vin) return [];

  const give = (place: number, days: number, fields: Pick<Key, 'state'> & Partial<Key>) => ({
    vin,
    giverPhone: giver.phone,
    holderPhone: `1390000${String(1000 + place * 37)}`,
    holderName: drivers[place % drivers.length],
    startTime: textTime(Date.now() - days * DAY),
    endTime: FOR_EVER,
    // Everybody may unlock; the others come one by one.
    permissionList: everyPermission.slice(0, 2 + (place % 4)),
    ...fields,
  });

  const former = drivers.map((_, place) =>
    give(place, 400 - place * 20, {
      state: place % 3 ? 'revoked' : 'downloaded',
      endTime: textTime(Date.now() - (390 - place * 20) * DAY),
    }),
  );
  const states: Key['state'][] = ['downloaded', 'issued', 'downloaded', 'frozen'];
  const inForce = drivers.map((_, place) =>
    give(place, 60 - place * 3, {
      state: states[place % states.length],
      endTime: place % 2 ? FOR_EVER : textTime(Date.now() + (place + 2) * 10 * DAY),
    }),
  );
  return [...former, ...inForce];
}
