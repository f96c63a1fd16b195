import type { ApiResponse, PagedRecords } from '@/core/http';

/** Every answer of the API is one of these two; the HTTP status says only whether the request was allowed. */
export const ok = <T>(data: T, msg = '成功'): ApiResponse<T> => ({ code: 200, msg, data });
export const fail = (msg: string, code = 500): ApiResponse<null> => ({ code, msg, data: null });

/** Kilometres, energy and the like go out with one decimal. */
export const oneDecimal = (value: number) => Number(value.toFixed(1));

/** Thrown where a request is not allowed at all: the answer then carries this HTTP status. */
export class Refusal extends Error {
  constructor(
    readonly statusCode: 400 | 401 | 403 | 404,
    message: string,
  ) {
    super(message);
  }
}

/** Thrown where a request is allowed but its wish is not: the app reads reasons only from answers with HTTP 200. */
export class Denial extends Error {
  constructor(
    message: string,
    readonly code = 500,
  ) {
    super(message);
  }
}

/** The asked page of a list; query values arrive as text. */
export function paged<T>(
  records: T[],
  { current = 1, pageSize = 10 }: { current?: number | string; pageSize?: number | string } = {},
): PagedRecords<T> {
  const size = Math.max(1, Number(pageSize) || 10);
  const start = (Math.max(1, Number(current) || 1) - 1) * size;
  return { records: records.slice(start, start + size), total: records.length };
}
