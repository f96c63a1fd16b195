import { readFileSync } from 'node:fs';
import path from 'node:path';

/** The lines of a table in this folder, cell by cell, each under its last heading "# …". */
export function readTable(file: string) {
  let heading = '';
  return readFileSync(path.resolve('cloud/guides', file), 'utf8')
    .split('\n')
    .flatMap((line) => {
      if (line.startsWith('#')) heading = line.slice(2);
      return line && !line.startsWith('#') ? [{ heading, cells: line.split(' | ') }] : [];
    });
}
