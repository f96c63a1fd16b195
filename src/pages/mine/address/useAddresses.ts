/*
 * Fits the address list, which comes in one answer, into `usePages`: the total is the number of
 * records received.
 */
import { useRef } from 'react';
import { reqAddressList } from '@/api/deliveryAddress';
import { accepted, Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { usePages } from '@/core/usePages';

const FAILED = '请求地址列表失败!';
const NO_ANSWER = '请求地址列表异常!';

/** The user's addresses as the cloud has them, all at once. */
export function useAddresses() {
  // A ref, so that `onFailed` reads the wording in force when the load fails. `retry` swaps it for
  // the length of its own load; refusals bring their own message.
  const noAnswer = useRef(NO_ANSWER);
  const pages = usePages(
    async () => {
      const records = accepted(await reqAddressList(), FAILED);
      return { records, total: records.length };
    },
    {
      idOf: ({ id }) => id,
      keep: ['quiet'],
      atReturn: true,
      onFailed: (error, load) => {
        if (load !== 'pull') showToast(error instanceof Refusal ? error.message : noAnswer.current);
      },
    },
  );
  const retry = async () => {
    noAnswer.current = FAILED;
    await pages.retry();
    noAnswer.current = NO_ANSWER;
  };
  return { ...pages, retry };
}
