import { lazyScreen } from '@/components/page/lazyScreen';

/** In a script of its own: drivers don't need it. */
export const Showroom = lazyScreen('ScreenVehicleAcquisition', () => import('./ScreenVehicleAcquisition'));
