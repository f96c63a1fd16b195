/*
 * Shows one honour on a web page under a fixed title, with the address read from the route's
 * parameters.
 */
import { WebScreen } from '@/components/web/WebScreen';
import type { ScreenProps } from '@/core/navigation';
import { text } from '@/core/read';

/** One of the brand's honours. */
export default function BrandsHonorInfo({ navigation, route }: ScreenProps<'BrandsHonorInfo'>) {
  return <WebScreen navigation={navigation} title="栎澄荣誉" url={text(route.params?.url)} />;
}
