import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { StatusBar } from 'react-native';
import { DataBus, DataBusType } from '@/core/bus';

interface StatusBarRequest {
  /** Light content, for a dark ground. */
  isLight: boolean;
  route?: string;
  /** The asking screen gains focus, or loses it. */
  focus?: boolean;
}

export const setStatusBarType = (value: StatusBarRequest) =>
  DataBus.push({ type: DataBusType.ON_STATUS_BAR_COLOR, value });

/** Light content over a dark picture, while the screen is in front; whatever follows begins with dark content. */
export function useLightStatusBar(isLight: boolean) {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused || !isLight) return;
    setStatusBarType({ isLight: true });
    return () => setStatusBarType({ isLight: false });
  }, [isFocused, isLight]);
}

/** Gives the status bar the look that the focused screen asks for with `setStatusBarType`. */
export function StatusBarComp({ isDarkStyle = true }: { isDarkStyle?: boolean }) {
  useEffect(() => {
    let applied: boolean | undefined;
    StatusBar.setBarStyle(isDarkStyle ? 'dark-content' : 'light-content', true);
    const subscription = DataBus.subscribe<StatusBarRequest | undefined>({
      type: DataBusType.ON_STATUS_BAR_COLOR,
      callback: ({ value }) => {
        if (value?.isLight === applied) return;
        applied = value?.isLight;
        StatusBar.setBarStyle(applied ? 'light-content' : 'dark-content', true);
      },
    });
    return subscription.unsubscribe;
  }, [isDarkStyle]);

  return <StatusBar translucent backgroundColor="transparent" />;
}
