/*
 * Draws the one navigation tree and, as later siblings, what lies over it: portal content, the
 * simulated carrier page in a local-cloud build, the tap shield and, last and so topmost, the
 * toasts.
 */
import { useEffect } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { BelowOverlays } from '@/components/dialogs/Overlay';
import { PortalHost } from '@/components/dialogs/Portal';
import { TapShield } from '@/components/dialogs/TapShield';
import { ToastHost } from '@/components/dialogs/ToastHost';
import { Parts } from '@/components/page/Boundary';
import { CarrierPage } from './CarrierPage';
import { Navigation } from './Navigation';
import { startApp } from './startApp';

export function App() {
  // The empty list runs it once per mount; whatever it returns becomes the effect's cleanup.
  useEffect(startApp, []);
  return (
    <SafeAreaProvider>
      <Parts>
        <BelowOverlays>
          <Navigation />
        </BelowOverlays>
        <PortalHost />
        {process.env.EXPO_PUBLIC_LOCAL_CLOUD === '1' && <CarrierPage />}
        <TapShield />
        <ToastHost />
      </Parts>
    </SafeAreaProvider>
  );
}
