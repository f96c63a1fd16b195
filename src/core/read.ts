import type { ApiResponse, PagedRecords } from './http';
import { getLocalTimeString } from './time';

/**
 * What comes from outside (answers, live messages, stored records) is read before anybody works with it: each field
 * gets the type that the code counts on, or is missing. A reader is a function, so any function can be one.
 *
 *     const charge = record({ mileage: number, startTime: time, duration: text });
 *     export type Charge = Read<typeof charge>;
 *     export const reqCharges = (vin: string) => read(httpClient.get('/app/charges', { vin }), list(charge));
 *
 * A null counts as missing. Fields that a reader doesn't name pass through, and what is right already is not copied.
 */
export type Reader<T> = (value: unknown) => T;

/** The type of what a reader gives. */
export type Read<R extends Reader<unknown>> = NonNullable<ReturnType<R>>;

/** A reply with its data read. */
export async function read<T>(request: Promise<ApiResponse>, reader: Reader<T>): Promise<ApiResponse<T>> {
  const reply = await request;
  return { ...reply, data: reader(reply.data) };
}

export const text: Reader<string | undefined> = (value) => {
  if (typeof value === 'string') return value;
  return typeof value === 'number' ? String(value) : undefined;
};

/** A figure; one that came as text too. */
export const number: Reader<number | undefined> = (value) => {
  const figure = typeof value === 'string' && value.trim() ? Number(value) : value;
  return typeof figure === 'number' && Number.isFinite(figure) ? figure : undefined;
};

/** A moment as local text, "YYYY-MM-DD HH:mm:ss", also where it is counted in milliseconds; another text stays. */
export const time: Reader<string | undefined> = (value) =>
  /^\d{12,13}$/.test(String(value))
    ? getLocalTimeString(new Date(Number(value)))
    : text(value === 0 ? undefined : value);

export const flag: Reader<boolean | undefined> = (value) => {
  if (typeof value === 'boolean') return value;
  if (value === 1 || value === '1' || value === 'true') return true;
  return value === 0 || value === '0' || value === 'false' ? false : undefined;
};

/** Text or number as it came: for ids, and where the two mean different things. */
export const asSent: Reader<string | number | undefined> = (value) =>
  typeof value === 'string' || typeof value === 'number' ? value : undefined;

/** What has been read off a picture: a field that it didn't show replaces nothing. */
export const legible = <T extends object>(fields: T) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value)) as Partial<T>;

/** One of a few known values; any other counts as missing. */
export const oneOf =
  <const T extends string | number>(...known: T[]): Reader<T | undefined> =>
  (value) =>
    known.find((candidate) => candidate === value || String(candidate) === value);

/** `or(text, '')`: what stands in for a missing value. */
export const or =
  <T>(reader: Reader<T>, otherwise: NonNullable<T>): Reader<NonNullable<T>> =>
  (value) =>
    reader(value) ?? otherwise;

/** Tells a missing list from an empty one. */
export const optional =
  <T>(reader: Reader<T>): Reader<T | undefined> =>
  (value) =>
    value === undefined || value === null ? undefined : reader(value);

/** What is no list counts as an empty one; entries that can't be read are left out. */
export const list =
  <T>(entry: Reader<T>): Reader<NonNullable<T>[]> =>
  (value) => {
    if (!Array.isArray(value)) return [];
    const entries = value.map(entry);
    return entries.every((found, index) => found === value[index] && isThere(found))
      ? value
      : entries.filter(isThere);
  };

const isThere = <T>(value: T): value is NonNullable<T> => value !== undefined && value !== null;

type Shape = Record<string, Reader<unknown>>;
type Optional<S extends Shape> = {
  [K in keyof S]: undefined extends ReturnType<S[K]> ? K : never;
}[keyof S];
type Flat<T> = { [K in keyof T]: T[K] };
/** Fields that may be missing are optional, those with a stand-in and lists are always there. */
export type Fields<S extends Shape> = Flat<
  { [K in keyof Pick<S, Optional<S>>]?: ReturnType<S[K]> } & {
    [K in keyof Omit<S, Optional<S>>]: ReturnType<S[K]>;
  }
>;

/** A record by its fields; missing when it is none. */
export function record<S extends Shape>(shape: S): Reader<Fields<S> | undefined> {
  // An entry that is taken apart for each field costs phones as much as the field.
  const fields = Object.entries(shape).map(([key, reader]) => ({ key, reader }));
  return (value) => {
    if (typeof value !== 'object' || value === null || Array.isArray(value)) return undefined;
    const sent = value as Record<string, unknown>;
    // Thousands of live vehicles come every few seconds, and nearly all are right as they are.
    let result = sent;
    for (const { key, reader } of fields) {
      const field = reader(sent[key]);
      if (field === sent[key]) continue;
      if (result === sent) result = { ...sent };
      result[key] = field;
    }
    return result as Fields<S>;
  };
}

/** One page of a long list; without its data an empty one. */
export const page = <T>(entry: Reader<T>): Reader<PagedRecords<NonNullable<T>>> =>
  or(
    record({ records: list(entry), total: or(number, 0) }) as Reader<
      PagedRecords<NonNullable<T>> | undefined
    >,
    {
      records: [],
      total: 0,
    },
  );
