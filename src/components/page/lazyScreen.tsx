import { useIsFocused } from '@react-navigation/native';
import { useLayoutEffect, useState, type ComponentType, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Boundary } from '@/components/page/Boundary';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { colors } from '@/core/colors';
import { InFront } from '@/core/inFront';
import { logError } from '@/core/log';
import type { Leaving } from '@/core/navigation';

export type LoadScreen = () => Promise<{ default: ComponentType<any> }>;

interface ScreenProps {
  navigation?: Leaving;
}

/**
 * A screen whose code loads on first opening. Until it is there the page's background shows; code that
 * can't be loaded and a screen that breaks both show the load failure with its retry, and leave the rest
 * of the app alone.
 */
export function lazyScreen(name: string, load: LoadScreen) {
  let Loaded: ComponentType<any> | undefined;
  const preload = async () => {
    Loaded ??= (await load()).default;
    return Loaded;
  };

  function LazyScreen(props: ScreenProps) {
    const [Screen, setScreen] = useState(() => Loaded);
    const [failed, setFailed] = useState(false);

    const open = async () => {
      try {
        const loaded = await preload();
        setScreen(() => loaded);
        setFailed(false);
      } catch (error) {
        logError(`[${name}]`, error);
        setFailed(true);
      }
    };
    useLayoutEffect(() => {
      // eslint-disable-next-line react-hooks/set-state-in-effect -- set when the code has arrived
      if (!Loaded) void open();
    }, []);

    if (Screen) {
      return (
        <Boundary fallback={(retry) => <Failure navigation={props.navigation} onRetry={retry} />}>
          <Seen>
            <Screen {...props} />
          </Seen>
        </Boundary>
      );
    }
    return failed ? <Failure navigation={props.navigation} onRetry={open} /> : <View style={styles.page} />;
  }
  LazyScreen.displayName = name;
  return Object.assign(LazyScreen, { preload });
}

/** Tells what stands on the screen whether it is covered, and redraws nothing else. */
const Seen = ({ children }: { children: ReactNode }) => (
  <InFront.Provider value={useIsFocused()}>{children}</InFront.Provider>
);

function Failure({ navigation, onRetry }: ScreenProps & { onRetry: () => unknown }) {
  return (
    <Page>
      {navigation?.canGoBack() && <TopBar navigation={navigation} />}
      <NetworkError onLoad={onRetry} style={styles.failure} />
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  failure: { flex: 1 },
});
