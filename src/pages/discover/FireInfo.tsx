import { WebScreen } from '@/components/web/WebScreen';
import type { ScreenProps } from '@/core/navigation';

/** One web page: an activity, a truck in 3D, or what a link in a text leads to. */
export default function FireInfo({ navigation, route }: ScreenProps<'FireInfo'>) {
  const { url, data } = route.params ?? {};
  return <WebScreen navigation={navigation} title={data?.desc || '详情信息'} url={url} />;
}
