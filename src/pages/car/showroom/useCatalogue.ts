import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import type { VehicleSeries } from '@/api/vehicleTypes';
import { logError } from '@/core/log';
import { onCloudReturn } from '@/core/reachability';
import { showToast } from '@/core/toast';
import { loadCatalogue, seenCatalogue, storedCatalogue } from '@/services/catalogue';

/** The catalogue: at once what the phone remembers, then what the cloud says. */
export function useCatalogue() {
  const isFocused = useIsFocused();
  const [series, setSeries] = useState(seenCatalogue);
  const [show] = useState(
    () => (found: VehicleSeries[]) =>
      // What says the same again leaves the pager where it is.
      setSeries((shown) => (JSON.stringify(shown) === JSON.stringify(found) ? shown : found)),
  );

  const load = () =>
    loadCatalogue().catch((error) => {
      logError('[ScreenVehicleAcquisition]', error);
      if (isFocused) showToast('请求出错');
    });
  const loadMissing = async () => {
    const found = series.length ? undefined : await load();
    if (found) show(found);
  };

  const loadAtFirst = useEffectEvent(load);
  const loadOnReturn = useEffectEvent(loadMissing);
  useEffect(() => {
    void loadAtFirst().then((found) => found && show(found));
    void storedCatalogue().then((stored) => stored && setSeries((shown) => (shown.length ? shown : stored)));
    return onCloudReturn(() => void loadOnReturn());
  }, [show]);
  return { series, loadMissing };
}
