import { useIsFocused } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { setStatusBarType } from '@/components/page/StatusBarComp';
import { PointsMall } from './tab/PointsMall';

/** Home's fourth tab: what the user's points buy. */
export default function BuyACarScreen() {
  const isFocused = useIsFocused();
  // Ahead of what the tab shows: its picture wants a light one.
  useLayoutEffect(() => {
    if (isFocused) setStatusBarType({ isLight: false, route: 'buyACar', focus: true });
  }, [isFocused]);
  return <PointsMall />;
}
