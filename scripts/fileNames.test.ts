import fs from 'node:fs';
import path from 'node:path';

const root = path.join(__dirname, '..');
const installedOrBuilt = /^(\..*|node_modules|dist|android|ios|test-results)$/;

/** Files whose names another one of their folder has too, but for capitals and ending. */
function doublesIn(folder: string): string[] {
  const names = new Map<string, string>();
  return fs.readdirSync(folder, { withFileTypes: true }).flatMap((entry) => {
    const place = path.join(folder, entry.name);
    if (entry.isDirectory()) return installedOrBuilt.test(entry.name) ? [] : doublesIn(place);
    // A test may differ from what it tests.
    const name = entry.name.replace(/\.(?!test\.).*/, '');
    const first = names.get(name.toLowerCase()) ?? name;
    names.set(name.toLowerCase(), first);
    return name === first ? [] : [path.relative(root, place)];
  });
}

// Macs and Windows don't tell capitals apart: `./map` would be `Map.tsx` there, or `map.ts`.
test('names differ by more than capitals', () => expect(doublesIn(root)).toEqual([]));
