import { AxiosError } from 'axios';
import { text } from './read';

const TIMEOUTS = [AxiosError.ECONNABORTED, AxiosError.ETIMEDOUT] as (string | undefined)[];

/** What a failed request says to the user; the technical words are in the log. */
export function errorText(error: unknown): string {
  if (!(error instanceof AxiosError)) return error instanceof Error ? error.message : String(error ?? '');
  if (TIMEOUTS.includes(error.code)) return '网络超时，请稍后重试';
  return error.response ? text(error.response.data?.msg) || '服务暂时不可用，请稍后重试' : error.message;
}
