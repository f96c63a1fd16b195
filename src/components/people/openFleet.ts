import { reqFleetInfo } from '@/api/fleet';
import type { AppNavigation } from '@/core/navigation';

/**
 * Leads to the user's fleet or, where he has none, to what a fleet is good for. Rejects without an answer: nobody
 * knows then whether he has one, and each entrance has a text of its own for it.
 *
 *     run(() => openFleet(navigation), { asks: true, failed: '请求出错！' })
 */
export async function openFleet(navigation: AppNavigation) {
  const { code, data } = await reqFleetInfo();
  // The user may have opened something else meanwhile.
  if (!navigation.isFocused()) return;
  if (code === 200 && data?.id) navigation.navigate('FleetManager', { data });
  else navigation.navigate('NoFleet');
}
