import { useAnswer } from '@/core/useAnswer';
import { getShareDigitalKeyLimit } from '@/digitalKey';

/** How many more keys of a vehicle may be shared, once it is loaded. What is known stays when it can't be read again. */
export function useShareLimit(vin: string) {
  const { data, to, reload } = useAnswer(
    async () => (vin.trim() ? getShareDigitalKeyLimit(vin) : undefined),
    vin,
    { atReturn: true },
  );
  return { limit: to === vin ? data : undefined, reload };
}
