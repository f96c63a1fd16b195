import { setStatusBarType } from '@/components/page/StatusBarComp';
import { useOnFocus } from '@/core/useOnFocus';
import { PointsMall } from './tab/PointsMall';

/** Home's fourth tab: what the user's points buy. */
export default function BuyACarScreen() {
  useOnFocus(() => setStatusBarType({ isLight: false, route: 'buyACar', focus: true }));
  return <PointsMall />;
}
