import fs from 'node:fs';
import path from 'node:path';
import type { Kind, NativeFunction, Parameter } from '../kinds';
import type { Platform } from '../phone';
import { filesIn, modulesDir, packages, read } from './files';

/** What a native module, or a class of it, offers the app. */
export interface ExpoObject {
  functions: Record<string, NativeFunction>;
  /** Functions of the class itself. */
  statics: Record<string, NativeFunction>;
  /** What a new object is made from. */
  made?: Parameter[];
  properties: string[];
  classes: Record<string, ExpoObject>;
  views: ExpoView[];
}

export interface ExpoView {
  name: string;
  takes: Record<string, Kind>;
  events: string[];
}

/** One line of a module's definition, such as `AsyncFunction("name") { value: String -> … }`. */
interface Entry {
  word: string;
  /** What stands in the round brackets. */
  argument: string;
  /** The texts among it. */
  names: string[];
  parameters?: Parameter[];
  inside: Entry[];
}

/** The same text with blanks for comments and for what stands in quotes, so that only real brackets are left. */
const bare = (source: string) =>
  source.replace(/\/\/.*|\/\*[^]*?\*\/|"""[^]*?"""|"(?:\\.|[^"\\\n])*"/g, (part) => ' '.repeat(part.length));

function closing(text: string, opening: number) {
  let depth = 0;
  for (let at = opening; at < text.length; at++) {
    if ('({['.includes(text[at])) depth++;
    if (')}]'.includes(text[at]) && --depth === 0) return at;
  }
  return text.length;
}

/** Parts between the commas that stand in no brackets. */
function split(list: string) {
  const parts = [''];
  let depth = 0;
  for (const sign of list) {
    if ('(<[{'.includes(sign)) depth++;
    if (')>]}'.includes(sign)) depth--;
    if (sign === ',' && depth === 0) parts.push('');
    else parts[parts.length - 1] += sign;
  }
  return parts.map((part) => part.trim()).filter(Boolean);
}

function kindOf(type: string): Kind {
  if (/^(String|Uri|URI|URL)$/.test(type)) return 'string';
  if (/^Bool(ean)?$/.test(type)) return 'boolean';
  if (/^(Int|Int64|UInt|Long|Float|Double|CGFloat)$/.test(type)) return 'number';
  if (/^(List|Array)<|^(Int|Float|Double)Array$|^\[[^:]*\]$/.test(type)) return 'array';
  if (/^Map<|(Options|Record)$/.test(type)) return 'object';
  return 'anything';
}

/** "{ name: Type, other: Type? ->" in Kotlin, "{ (name: Type, other: Type?) in" or "{ name, other in" in Swift. */
function parametersOf(body: string): Parameter[] {
  const list =
    /^\{\s*((?:\w+\s*:[^={};]*?)?)->/.exec(body)?.[1] ??
    /^\{\s*(?:\[[^\]]*\]\s*)?(?:@\w+\s+)?\(([^{}]*?)\)[^(){}\n]*\bin\b/.exec(body)?.[1] ??
    /^\{\s*(\w+(?:\s*,\s*\w+)*)\s+in\b/.exec(body)?.[1] ??
    '';
  return split(list)
    .map((part) => part.split(/:(.*)/s).map((word) => word.trim()))
    .filter(([, type]) => type !== 'Promise')
    .map(([name, type = '?']) => ({
      name,
      kind: kindOf(type.replace(/\?$/, '')),
      optional: type.endsWith('?'),
    }));
}

/** The texts of an argument, also where it only names what holds them. */
function textsOf(argument: string, source: string): string[] {
  const texts = [...argument.matchAll(/"([\w.]+)"/g)].map(([, text]) => text);
  if (texts.length || !/^[\w\s,*]+$/.test(argument)) return texts;
  return (argument.match(/\w+/g) ?? []).flatMap((name) => {
    const held = new RegExp(`\\b(?:val|let) ${name}\\b[^=\\n]*=\\s*("\\w+"|\\w*[(\\[][^)\\]]*)`).exec(
      source,
    )?.[1];
    return held ? textsOf(held, '') : [];
  });
}

function entriesIn(source: string, text: string, from: number, to: number): Entry[] {
  const entries: Entry[] = [];
  const words = /(?<![.\w])([A-Z]\w+)\s*(?:<[^(){}]*>)?\s*(?=[({])/g;
  words.lastIndex = from;
  for (let found; (found = words.exec(text)) && found.index < to;) {
    let at = words.lastIndex;
    let argument = '';
    if (text[at] === '(') {
      const end = closing(text, at);
      argument = source.slice(at + 1, end);
      at = end + 1;
    }
    // Between name and body Kotlin may have a word, and Swift a queue.
    at += /^\s*(Coroutine\s*)?/.exec(text.slice(at, at + 80))![0].length;
    const hasBody = text[at] === '{';
    const end = hasBody ? closing(text, at) : at;
    entries.push({
      word: found[1],
      argument,
      names: textsOf(argument, source),
      parameters: hasBody ? parametersOf(text.slice(at, end)) : undefined,
      inside: hasBody ? entriesIn(source, text, at + 1, end) : [],
    });
    words.lastIndex = end;
  }
  return entries;
}

/** What belongs to an object gets that object first, which the app doesn't see. */
const functionsOf = (entries: Entry[], word: RegExp, isMember: boolean) =>
  Object.fromEntries(
    entries
      .filter((entry) => word.test(entry.word))
      .map(({ word: kind, names: [name], parameters }) => [
        name,
        { isAsync: kind.includes('Async'), parameters: isMember ? parameters?.slice(1) : parameters },
      ]),
  );

const namesOf = (entries: Entry[], word: RegExp) =>
  entries.filter((entry) => word.test(entry.word)).flatMap(({ names }) => names);

const typeIn = (argument: string) => /(\w+)\s*(?:::class|\.self)/.exec(argument)?.[1] ?? '';

const viewOf = ({ argument, names, inside }: Entry): ExpoView => ({
  name: names[0] ?? typeIn(argument),
  takes: Object.fromEntries(
    inside
      .filter(({ word }) => /^Prop(Group)?$/.test(word))
      .flatMap(({ names: props, parameters }) =>
        props.map((prop) => [prop, parameters?.[1]?.kind ?? 'anything']),
      ),
  ),
  events: namesOf(inside, /^Events$/),
});

const objectOf = (entries: Entry[], isMember = false): ExpoObject => ({
  functions: functionsOf(entries, /^(Async)?Function$/, isMember),
  statics: functionsOf(entries, /^Static(Async)?Function$/, false),
  made: entries.find(({ word }) => word === 'Constructor')?.parameters,
  properties: namesOf(entries, /^(Constants?|Property)$/),
  classes: Object.fromEntries(
    entries
      .filter(({ word }) => word === 'Class')
      .map(({ argument, names, inside }) => [names[0] ?? typeIn(argument), objectOf(inside, true)]),
  ),
  views: entries.filter(({ word }) => word === 'View').map(viewOf),
});

/** Every Expo module of a phone by its name, as its Kotlin or Swift source defines it. */
export function readExpo(platform: Platform) {
  const modules: Record<string, ExpoObject> = {};
  for (const name of packages) {
    const folder = path.join(modulesDir, name);
    const configFile = path.join(folder, 'expo-module.config.json');
    if (!fs.existsSync(configFile)) continue;
    const config = JSON.parse(read(configFile));
    const wanted: (string | { class: string })[] = (config[platform] ?? config.apple)?.modules ?? [];
    const sources = filesIn(path.join(folder, platform), /\.(kt|swift)$/).map(read);
    for (const each of wanted) {
      const className = (typeof each === 'string' ? each : each.class).split('.').pop()!;
      const source = sources.find((text) => new RegExp(`\\bclass ${className}\\b`).test(text));
      if (!source) throw new Error(`${name} has no source of ${className}`);
      const text = bare(source);
      const start = text.indexOf('definition()', text.search(new RegExp(`\\bclass ${className}\\b`)));
      const body = text.indexOf('{', start);
      const end = closing(text, body);
      const entries = entriesIn(source, text, body + 1, end);
      // What several views have in common stands below the definition.
      const bareViews = entries.filter(
        ({ word, inside }) => word === 'View' && !inside.some((entry) => entry.word === 'Prop'),
      );
      for (const view of bareViews) view.inside = entriesIn(source, text, end, text.length);
      const title = entries.find(({ word }) => word === 'Name');
      modules[title?.names[0] ?? className] = objectOf(entries);
    }
  }
  return modules;
}
