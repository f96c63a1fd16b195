import { useNavigation } from '@react-navigation/native';
import type { AppNavigation } from '@/core/navigation';
import { Global } from './gate';

/** For presses that are for signed-in users: whoever isn't one signs in first. */
export function useEntry() {
  const navigation = useNavigation<AppNavigation>();
  return (open: (navigation: AppNavigation) => unknown) => async () => {
    if (await Global.loadLogin()) await open(navigation);
  };
}
