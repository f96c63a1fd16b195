import { useEffect, useState } from 'react';
import type { VehicleSeries } from '@/api/vehicleTypes';
import { useIsInFront } from '@/core/inFront';
import { isUnanswered, Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { useAnswer } from '@/core/useAnswer';
import { loadCatalogue, seenCatalogue, storedCatalogue } from '@/services/catalogue';

/** The catalogue: at once what the phone remembers, then what the cloud says. */
export function useCatalogue() {
  const isInFront = useIsInFront();
  const [series, setSeries] = useState(seenCatalogue);
  const [isOffline, setOffline] = useState(false);
  const [show] = useState(
    () => (found: VehicleSeries[]) =>
      // What says the same again leaves the pager where it is.
      setSeries((shown) => (JSON.stringify(shown) === JSON.stringify(found) ? shown : found)),
  );

  const { failed, busy, reload } = useAnswer(
    async () => {
      const found = await loadCatalogue();
      if (!found) throw new Refusal('加载失败');
      show(found);
    },
    '',
    {
      onFailed(error) {
        setOffline(isUnanswered(error));
        // Without any vehicle the page itself says it.
        if (series.length && isInFront && !(error instanceof Refusal)) showToast('请求出错');
      },
    },
  );
  useEffect(() => {
    void storedCatalogue().then((stored) => stored && setSeries((shown) => (shown.length ? shown : stored)));
  }, []);
  const isMissing = !series.length;
  return {
    series,
    isLoading: isMissing && busy && !failed,
    hasFailed: isMissing && failed,
    /** Nobody has answered, so that the rest of the showroom would be missing as well. */
    isOffline,
    loadMissing: async () => void (isMissing && (await reload())),
  };
}
