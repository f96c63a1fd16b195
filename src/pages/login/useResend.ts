import { sendCode } from '@/components/forms/sendCode';
import { useCountdown } from '@/components/forms/useCountdown';
import { useAction } from '@/core/useAction';

/** Sends codes to a number, and counts the seconds until the next one may be asked for: none, when none was sent. */
export function useResend(phone: string, seconds: number, secondsAtFirst = 0) {
  const { left, start } = useCountdown(secondsAtFirst);
  const { run } = useAction();
  const send = () =>
    run(
      async () => {
        start(seconds);
        await sendCode(phone).catch((error) => {
          start(0);
          throw error;
        });
      },
      { asks: true },
    );
  return { left, send };
}
