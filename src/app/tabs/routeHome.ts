import type { TabName } from '@/core/navigation';
import { lazyScreen } from '../lazyScreen';

const interim = () => import('./InterimTab');

/** Home's bottom tabs from left to right. */
export const routeHome = [
  { name: 'discover', title: '发现', component: lazyScreen('discover', interim) },
  { name: 'service', title: '服务', component: lazyScreen('service', interim) },
  { name: 'car', title: '爱车', component: lazyScreen('car', () => import('@/pages/car/CarScreen')) },
  { name: 'buyACar', title: '商城', component: lazyScreen('buyACar', interim) },
  { name: 'mine', title: '我的', component: lazyScreen('mine', () => import('@/pages/mine/MineScreen')) },
] as const satisfies { name: TabName; title: string; component: ReturnType<typeof lazyScreen> }[];

export const firstTab: TabName = 'car';
