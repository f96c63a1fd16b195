import { StackActions, type createNavigationContainerRef } from '@react-navigation/native';
import { logError } from '@/core/log';
import type { RouteParams } from '@/core/navigation';
import { simulator } from '@/platform/simulator';
import { mineModel } from '@/store/models/mineModel';
import { routes } from './routes';

/** The local cloud's desk opens any screen on top of the present one, with whatever parameters it likes. */
export const openFromDesk = (navigation: ReturnType<typeof createNavigationContainerRef<RouteParams>>) =>
  simulator.on('open', ({ route, params, phone }) => {
    if (phone && phone !== mineModel.getState().userInfo.phone) return;
    const name = String(route);
    if (!(name in routes) || !navigation.isReady()) return logError('[desk] no such route yet:', name);
    // A second Home would start everything twice.
    if (name === 'Home') navigation.dispatch(StackActions.popTo(name, params as object));
    else navigation.dispatch(StackActions.push(name, params as object));
  });
