import { lazy, Suspense, useSyncExternalStore } from 'react';
import { AppRegistry } from 'react-native';
import { useTapShield } from '@/components/dialogs/TapShield';
import OneClickBack from '@/pages/login/OneClickBack';
import OneClickLogin from '@/pages/login/OneClickLogin';
import { simulatedPage } from '@/platform/carrier/simulated';

/** What the app draws itself on the carrier's sign-in page, each a small app of its own there. */
const components = { oneClickBack: OneClickBack, oneClickLogin: OneClickLogin };

export function registerCarrierViews() {
  for (const [name, component] of Object.entries(components)) {
    AppRegistry.registerComponent(name, () => component);
  }
}

const SimulatedPage = lazy(() => import('@/platform/carrier/SimulatedPage'));

/** The carrier's page where its module is missing; on phones with the module nothing ever opens it. */
export function CarrierPage() {
  const page = useSyncExternalStore(simulatedPage.subscribe, simulatedPage.current);
  useTapShield(!!page);
  return (
    page && (
      <Suspense>
        <SimulatedPage page={page} components={components} />
      </Suspense>
    )
  );
}
