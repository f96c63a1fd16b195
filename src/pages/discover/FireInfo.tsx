import type { ScreenProps } from '@/core/navigation';
import { sharedPage } from './sharedPage';
import { SharedWebScreen } from './SharedWebScreen';

/** One web page: an activity, a truck in 3D, or what a link in a text leads to. */
export default function FireInfo({ navigation, route }: ScreenProps<'FireInfo'>) {
  const { url, data, shared } = sharedPage(route.params);
  return (
    <SharedWebScreen navigation={navigation} title={data.desc || '详情信息'} url={url} shared={shared} />
  );
}
