import { WebScreen } from '@/components/web/WebScreen';
import type { ScreenProps } from '@/core/navigation';
import { text } from '@/core/read';

/** A page about the brand or one of its characteristics. */
export default function BrandsInfo({ navigation, route }: ScreenProps<'BrandsInfo'>) {
  return <WebScreen navigation={navigation} title="栎澄品牌" url={text(route.params?.url)} />;
}
