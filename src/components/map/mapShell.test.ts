/*
 * Drives the app's side of a map from both ends: the tests call its methods as the app does and
 * `hear` as the page does, while a plain function records what goes out. Each test opens a fresh
 * shell, so no state passes between them. Nothing is recorded before the shell has heard 'ready',
 * and that message itself brings a move, which the later counts and slices allow for.
 */
import { createMapShell } from './mapShell';
import type { ToPage } from './page/messages';

const start = { longitude: 104.06, latitude: 30.66, zoom: 17 };
const here = { longitude: 104.17, latitude: 30.61 };
const there = { longitude: 108.94, latitude: 34.27 };

/** A shell with a page that writes down what it is sent. */
function open() {
  const shell = createMapShell(start);
  const sent: ToPage[] = [];
  shell.attach((message) => sent.push(message));
  const moves = () => sent.flatMap((message) => (message.kind === 'move' ? [message.move] : []));
  const ready = () => {
    // Emptied in place, since the recorder and the tests hold this same array. What remains
    // afterwards is what this ready alone has brought.
    sent.length = 0;
    shell.hear({ kind: 'ready' });
  };
  return { shell, sent, moves, ready };
}

test('what was asked and shown before the page is ready reaches it then, the last move alone', () => {
  const { shell, sent, moves, ready } = open();
  shell.move({ ...there, zoom: 9, ms: 1000 });
  shell.move({ ...here, zoom: 15, ms: 1000 });
  shell.show('phone', [104, 30]);
  shell.show('phone', [104.1, 30]);
  expect(sent).toEqual([]);
  ready();
  // The page was not ready before, so the move keeps its 1000 ms; on a repeated ready it would get
  // 0.
  expect(moves()).toEqual([{ ...here, zoom: 15, ms: 1000 }]);
  expect(sent.filter(({ kind }) => kind === 'layer')).toEqual([
    { kind: 'layer', name: 'phone', data: [104.1, 30] },
  ]);
});

test('a covered map is sent nothing, and only what has changed once it is seen again', () => {
  const { shell, sent, ready } = open();
  ready();
  shell.show('phone', [104, 30]);
  shell.show('track', [[0, [104, 30, 104.1, 30.1]]]);
  sent.length = 0;
  shell.setCovered(true);
  shell.show('pins', []);
  shell.show('phone', [104.1, 30]);
  shell.show('phone', [104.2, 30]);
  shell.show('pins', null);
  expect(sent).toEqual([]);
  shell.setCovered(false);
  // Layers come in the order of their first change under cover, each once with its newest data.
  // The track didn't change, so it isn't sent again.
  expect(sent).toEqual([
    { kind: 'layer', name: 'pins', data: null },
    { kind: 'layer', name: 'phone', data: [104.2, 30] },
  ]);
});

test('a covered map stays where it is, and stands at once where it belongs when it is seen again', () => {
  const { shell, moves, ready } = open();
  ready();
  shell.setCovered(true);
  shell.move({ ...there, ms: 2000, steady: true });
  shell.move({ ...here, ms: 2000, steady: true });
  expect(moves()).toHaveLength(1);
  shell.setCovered(false);
  expect(moves().slice(1)).toMatchObject([{ ...here, ms: 0 }]);
  // Covering again without a new move must not repeat the old one.
  shell.setCovered(true);
  shell.setCovered(false);
  expect(moves()).toHaveLength(2);
});

test('a page that the system has loaded again gets its layers, and stands at once where the map was', () => {
  const { shell, sent, moves, ready } = open();
  ready();
  shell.show('phone', [104, 30]);
  shell.show('track', [[0, [104, 30, 104.1, 30.1]]]);
  shell.show('track', null);
  // The user's move drops what the app had asked for, so the next ready goes by the camera that
  // 'idle' reports.
  shell.hear({ kind: 'moving', byUser: true });
  shell.hear({ kind: 'idle', camera: { ...there, zoom: 12 } });
  ready();
  expect(moves()).toEqual([{ ...there, zoom: 12, ms: 0 }]);
  expect(sent.filter(({ kind }) => kind === 'layer')).toHaveLength(1);

  shell.move({ box: [104, 30, 105, 31], ms: 1000 });
  ready();
  expect(moves()).toEqual([{ box: [104, 30, 105, 31], ms: 0 }]);
});

test('a move without a zoom keeps the one that an unfinished move is bringing', () => {
  const { shell, moves, ready } = open();
  ready();
  shell.move({ ...here, zoom: 14, ms: 1000 });
  shell.move({ ...there, ms: 100 });
  expect(moves().at(-1)).toEqual({ ...there, zoom: 14, ms: 100 });
  shell.hear({ kind: 'moving', byUser: true });
  shell.move({ ...here, ms: 100 });
  // Once the user has moved, there is no asked zoom to inherit; undefined lets the page leave its
  // zoom alone.
  expect(moves().at(-1)).toEqual({ ...here, zoom: undefined, ms: 100 });
});

test.each([
  ['the user', ({ shell }: ReturnType<typeof open>) => shell.hear({ kind: 'moving', byUser: true })],
  ['another move', ({ shell }: ReturnType<typeof open>) => shell.move({ ...there, ms: 0 })],
  ['the screen', ({ shell }: ReturnType<typeof open>) => shell.followPhone(false)],
])('the camera stays with the phone until %s ends it', (_who, end) => {
  const map = open();
  const { shell, moves, ready } = map;
  ready();
  shell.followPhone(true);
  shell.show('phone', [104, 30]);
  shell.hear({ kind: 'moving', byUser: false });
  shell.show('phone', [104.1, 30.1]);
  expect(moves().slice(1)).toMatchObject([
    { longitude: 104, latitude: 30 },
    { longitude: 104.1, latitude: 30.1 },
  ]);
  end(map);
  // Counted only after the end, because 'another move' sends one itself.
  const before = moves().length;
  shell.show('phone', [104.2, 30.2]);
  expect(moves()).toHaveLength(before);
});
