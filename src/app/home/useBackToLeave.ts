import { useEffect } from 'react';
import type { AppNavigation } from '@/core/navigation';
import { isYounger } from '@/core/time';
import { showToast } from '@/core/toast';
import { appShell } from '@/platform/appShell';
import { backKey } from '@/platform/backKey';

const AGAIN_WITHIN_MS = 2000;

/** Home's back key: the second press in a row leaves the app. Over another screen the key goes back as usual. */
export function useBackToLeave(navigation: Pick<AppNavigation, 'isFocused'>) {
  useEffect(() => {
    let lastPress = 0;
    return backKey.onBackKey(() => {
      if (!navigation.isFocused()) return false;
      if (isYounger(lastPress, AGAIN_WITHIN_MS + 1)) {
        appShell.exitApp();
        return true;
      }
      lastPress = Date.now();
      showToast('再按一次退出应用');
      return true;
    });
  }, [navigation]);
}
