/** What native code takes in one place: a plain type, one of some words, or a structure of these. */
export type Kind =
  | 'anything'
  | 'array'
  | 'boolean'
  | 'colour'
  | 'function'
  | 'number'
  | 'object'
  | 'string'
  | { words: readonly unknown[] }
  | { each: Kind }
  | { fields: Record<string, Kind> };

export interface Parameter {
  name: string;
  kind: Kind;
  optional: boolean;
}

export interface NativeFunction {
  /** Missing where the sources don't tell. */
  parameters?: Parameter[];
  isAsync: boolean;
  /** What it gives when it has nothing to say. */
  nothing?: unknown;
}

export const shown = (value: unknown) => {
  if (typeof value === 'function') return 'a function';
  try {
    return (JSON.stringify(value) ?? String(value)).slice(0, 120);
  } catch {
    return String(value);
  }
};

const isObject = (value: unknown) => typeof value === 'object' && !Array.isArray(value);

/** Why native code refuses such a value, which mostly ends the app there. Nothing at all is never refused here. */
export function refusal(kind: Kind, value: unknown): string | undefined {
  if (value === null || value === undefined || kind === 'anything') return undefined;
  const unless = (fits: boolean, wanted: string) =>
    fits ? undefined : `${shown(value)} instead of ${wanted}`;
  if (kind === 'array') return unless(Array.isArray(value), 'a list');
  if (kind === 'object') return unless(isObject(value), 'an object');
  if (kind === 'colour') return unless(['number', 'object'].includes(typeof value), 'a colour');
  if (typeof kind === 'string') return unless(typeof value === kind, `a ${kind}`);
  if ('words' in kind) return unless(kind.words.includes(value), `one of ${kind.words.join(', ')}`);
  if ('each' in kind) {
    if (!Array.isArray(value)) return refusal('array', value);
    return value.map((part) => refusal(kind.each, part)).find(Boolean);
  }
  if (!isObject(value)) return refusal('object', value);
  for (const [name, field] of Object.entries(kind.fields)) {
    const reason = refusal(field, (value as Record<string, unknown>)[name]);
    if (reason) return `${name} is ${reason}`;
  }
  return undefined;
}

/** Why native code refuses to be called so. */
export function wrongCall(parameters: Parameter[], values: unknown[]): string | undefined {
  if (values.length > parameters.length) return `${values.length} arguments instead of ${parameters.length}`;
  for (const [index, { name, kind, optional }] of parameters.entries()) {
    const value = values[index];
    if ((value === null || value === undefined) && !optional) return `${name} is ${value}`;
    const reason = refusal(kind, value);
    if (reason) return `${name} is ${reason}`;
  }
  return undefined;
}
