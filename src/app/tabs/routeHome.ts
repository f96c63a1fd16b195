/*
 * Sets out the home tabs with their titles and screens, each loaded lazily, and names the tab to
 * open first.
 */
import type { TabName } from '@/core/navigation';
import { lazyScreen } from '@/components/page/lazyScreen';

/**
 * Its tabs share one module, imported when the loader runs; 'car' is barred by type because it
 * imports its own screen.
 */
const later = (name: Exclude<TabName, 'car'>) =>
  lazyScreen(name, async () => (await import('../screens')).tabCode(name));

/** Home's bottom tabs from left to right. */
export const routeHome = [
  { name: 'discover', title: '发现', component: later('discover') },
  { name: 'service', title: '服务', component: later('service') },
  { name: 'car', title: '爱车', component: lazyScreen('car', () => import('@/pages/car/CarScreen')) },
  { name: 'buyACar', title: '商城', component: later('buyACar') },
  { name: 'mine', title: '我的', component: later('mine') },
] as const satisfies { name: TabName; title: string; component: ReturnType<typeof lazyScreen> }[];

export const firstTab: TabName = 'car';
