import { lazy, Suspense, useSyncExternalStore } from 'react';
import { useTapShield } from '@/components/dialogs/TapShield';
import { simulatedPage } from '@/platform/carrier/simulated';
import { carrierViews } from './carrierViews';

const SimulatedPage = lazy(() => import('@/platform/carrier/SimulatedPage'));

/** The carrier's page where the local cloud plays the carrier; on phones with its module nothing ever opens it. */
export function CarrierPage() {
  const page = useSyncExternalStore(simulatedPage.subscribe, simulatedPage.current);
  useTapShield(!!page);
  return (
    page && (
      <Suspense>
        <SimulatedPage page={page} components={carrierViews} />
      </Suspense>
    )
  );
}
