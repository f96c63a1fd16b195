import { releaseDate } from '../versions/releaseDate';
import { countdownText } from './countdownText';
import { notesOf } from './notes';

test.each([
  [0, '00:00:00'],
  [-5000, '00:00:00'],
  [59999, '00:00:59'],
  [3661000, '01:01:01'],
  [360000000, '100:00:00'],
])('%d ms left read %s', (ms, text) => expect(countdownText(ms)).toBe(text));

test.each([
  ['2025-12-09 10:00:00', '2025/12/09'],
  ['', '----/--/--'],
  [undefined, '----/--/--'],
  ['soon', '----/--/--'],
])('a release of %s reads %s', (updateTime, text) => expect(releaseDate({ updateTime })).toBe(text));

const offered = { versionNumber: 'V2' };
const present = { versionNumber: 'V1', releaseNote: '旧' };
test.each([
  [
    'the offered version, if anything is said of it',
    { ...offered, installNote: '注意' },
    { heading: '更新说明：', release: undefined, isOffered: true },
  ],
  ['else the present one', offered, { heading: '更新说明：', release: '旧', isOffered: false }],
  [
    'and its number, where nothing is offered',
    undefined,
    { heading: '当前版本V1主要功能如下：', isOffered: false },
  ],
])('the notes are of %s', (_, upgradeVersion, expected) =>
  expect(notesOf({ upgradeVersion, nowVersion: present })).toMatchObject(expected),
);
