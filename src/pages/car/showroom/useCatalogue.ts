import { useEffect, useState } from 'react';
import type { VehicleSeries } from '@/api/vehicleTypes';
import { useIsInFront } from '@/core/inFront';
import { Refusal } from '@/core/reply';
import { showToast } from '@/core/toast';
import { useAnswer } from '@/core/useAnswer';
import { loadCatalogue, seenCatalogue, storedCatalogue } from '@/services/catalogue';

/** The catalogue: at once what the phone remembers, then what the cloud says. */
export function useCatalogue() {
  const isInFront = useIsInFront();
  const [series, setSeries] = useState(seenCatalogue);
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
      // Without any vehicle the page itself says it.
      onFailed: (error) =>
        series.length > 0 && isInFront && !(error instanceof Refusal) && showToast('请求出错'),
    },
  );
  useEffect(() => {
    void storedCatalogue().then((stored) => stored && setSeries((shown) => (shown.length ? shown : stored)));
  }, []);
  const isMissing = !series.length;
  return {
    series,
    isLoading: isMissing && busy,
    hasFailed: isMissing && failed,
    loadMissing: async () => void (isMissing && (await reload())),
  };
}
