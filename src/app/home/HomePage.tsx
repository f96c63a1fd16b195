/*
 * Frames the tabs and starts the work that belongs to Home. On mount it hides the splash, locks
 * portrait and hands openHome the callbacks for the update check and the fleet tip. The
 * assistant's button follows only once the tabs report that they are drawn, and the update and
 * taken-away dialogs come last.
 */
import { lazy, Suspense, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { FleetTipModal, type FleetTipHandle } from '@/components/dialogs/FleetTipModal';
import { useAppUpdate } from '@/components/dialogs/useAppUpdate';
import { Boundary } from '@/components/page/Boundary';
import { EnvironmentBadge } from '@/components/page/EnvironmentBadge';
import { StatusBarComp } from '@/components/page/StatusBarComp';
import { colors } from '@/core/colors';
import { InFront } from '@/core/inFront';
import type { ScreenProps } from '@/core/navigation';
import { appShell } from '@/platform/appShell';
import { SocketController } from '@/services/socket';
import { HomeBottomTab } from '../tabs/HomeBottomTab';
import { openHome } from './openHome';
import { TakenAwayModal } from './TakenAwayModal';
import { useBackToLeave } from './useBackToLeave';

// It brings the gesture and animation libraries: a megabyte that Home's first frame must not wait for.
const AssistantButton = lazy(() => import('./AssistantButton'));

/** The shell around the five tabs, and owner of what runs while the app is past its start screen. */
export default function HomePage({ navigation }: ScreenProps<'Home'>) {
  const fleetTip = useRef<FleetTipHandle>(null);
  const update = useAppUpdate(appShell.exitApp);
  // The effect event reads the latest `update.check` without being a dependency. Listed as one, it
  // would run openHome again whenever the function changed.
  const checkForUpdate = useEffectEvent(update.check);
  const [isDrawn, setDrawn] = useState(false);
  useBackToLeave(navigation);

  useEffect(() => {
    appShell.hideSplash();
    appShell.lockPortrait();
    // What openHome returns is the effect's cleanup, run on unmount or when `navigation` changes.
    return openHome({
      navigation,
      checkForUpdate: () => checkForUpdate(),
      // The ref is read at the time of the call, so before the modal has mounted this does
      // nothing.
      showFleetTip: () => void fleetTip.current?.showModal(true),
    });
  }, [navigation]);

  // addListener returns its own unsubscribe function, which the effect passes on as cleanup;
  // without it listeners would pile up.
  useEffect(
    () =>
      navigation.addListener('focus', () => {
        if (SocketController.getWebsocket) SocketController.checkAndReConnect();
      }),
    [navigation],
  );

  // The boundary's empty fallback keeps a failed load of the assistant's code from taking the tabs
  // down with it: the button is just absent.
  return (
    <View style={styles.page}>
      {update.visible ? <StatusBar animated barStyle="default" /> : <StatusBarComp />}
      <HomeBottomTab onDrawn={() => setDrawn(true)} />
      <EnvironmentBadge />
      {isDrawn && (
        <Boundary fallback={() => null}>
          <Suspense>
            <AssistantButton />
          </Suspense>
        </Boundary>
      )}
      <FleetTipModal shareRef={fleetTip} />
      {/* Over whichever screen. */}
      <InFront.Provider value={true}>
        {update.dialog}
        <TakenAwayModal />
      </InFront.Provider>
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: colors.page } });
