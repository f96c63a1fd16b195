import { AxiosError } from 'axios';
import type { ApiResponse } from './http';

/** The cloud has answered, and said no: the message is meant for the user. */
export class Refusal extends Error {
  constructor(
    message: string,
    /** What the cloud itself has said. */
    readonly reason?: string,
  ) {
    super(message);
  }
}

const FORBIDDEN = 403;
/** The same, also where it has said so without a reply. */
export const isRefused = (error: unknown) =>
  error instanceof Refusal || (error instanceof AxiosError && error.response?.status === FORBIDDEN);

/** Not even a refusal has come: without a network nothing else will either. */
export const isUnanswered = (error: unknown) => error instanceof AxiosError && !error.response;

/**
 * The data of a good reply. Any other is thrown as the cloud's own reason or, where it gives none, as `otherwise`;
 * with `always` the user reads that text whatever the cloud says.
 */
export function accepted<T>(
  reply: ApiResponse<T> | undefined,
  otherwise: string,
  { always = false } = {},
): T {
  if (reply?.code === 200) return reply.data;
  const reason = (!always && reply?.msg) || undefined;
  throw new Refusal(reason ?? otherwise, reason);
}
