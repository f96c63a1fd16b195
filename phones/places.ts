import fs from 'node:fs';
import { SourceMap } from 'node:module';

/** Says of places in a minified bundle where they stand in the sources. */
export function createPlaces(bundle: string) {
  let map: SourceMap | undefined;
  return (text: string) =>
    text.replace(/\bindex\.js:(\d+):(\d+)/g, (place, line, column) => {
      map ??= new SourceMap(JSON.parse(fs.readFileSync(`${bundle}.map`, 'utf8')));
      const entry = map.findEntry(Number(line) - 1, Number(column) - 1);
      return 'originalSource' in entry ? `${entry.originalSource}:${entry.originalLine + 1}` : place;
    });
}
