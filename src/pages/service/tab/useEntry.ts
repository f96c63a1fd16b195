import { useNavigation } from '@react-navigation/native';
import { Global } from '@/account/gate';
import type { AppNavigation } from '@/core/navigation';

/** What the tab's entries lead to is for signed-in users; whoever isn't one signs in first. */
export function useEntry() {
  const navigation = useNavigation<AppNavigation>();
  return (open: (navigation: AppNavigation) => void) => async () => {
    if (await Global.loadLogin()) open(navigation);
  };
}
