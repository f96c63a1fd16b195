import fs from 'node:fs';
import path from 'node:path';

export const modulesDir = path.resolve('node_modules');

/** The name of every package that is installed. */
export const packages = fs
  .readdirSync(modulesDir)
  .flatMap((name) =>
    name.startsWith('@')
      ? fs.readdirSync(path.join(modulesDir, name)).map((part) => `${name}/${part}`)
      : name,
  )
  .filter((name) => fs.existsSync(path.join(modulesDir, name, 'package.json')));

const holdsNoSources = /^(node_modules|build|test|androidTest|Tests|__.*)$/;

/** All files below a folder whose names end so; none where there is no such folder. */
export function filesIn(folder: string, ending: RegExp): string[] {
  if (!fs.existsSync(folder)) return [];
  return fs.readdirSync(folder, { withFileTypes: true }).flatMap((entry) => {
    const file = path.join(folder, entry.name);
    if (entry.isDirectory()) return holdsNoSources.test(entry.name) ? [] : filesIn(file, ending);
    return ending.test(entry.name) ? file : [];
  });
}

export const read = (file: string) => fs.readFileSync(file, 'utf8');
