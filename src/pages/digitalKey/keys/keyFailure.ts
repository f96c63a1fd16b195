import { Refusal } from '@/core/reply';
import { isUnanswered } from '@/digitalKey';

/**
 * A key operation's failure with the text for the screen that it was begun on. Only what the key service has answered
 * is a refusal: without an answer the operation may have gone through.
 */
export function keyFailure(error: unknown, text: string) {
  const { cause } = error as Error;
  if (isUnanswered(error)) return new Error(text, { cause });
  return new Refusal(text, cause instanceof Error ? cause.message : undefined);
}
