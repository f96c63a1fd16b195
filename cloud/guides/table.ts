import { readFileSync } from 'node:fs';
import path from 'node:path';

/** What a light or fault means for the journey, as the tables say it and as drivers read it. */
export const driveOnWords = {
  stop: '立即停车',
  fix: '处理好再行驶',
  service: '可慢行到服务站',
  go: '可以继续行驶',
};
export type DriveOn = keyof typeof driveOnWords;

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
