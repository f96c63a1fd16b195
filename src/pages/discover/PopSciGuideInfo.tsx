/*
 * Shows a driving guide's web page with a share button; sharedPage turns the route's parameters
 * into address, title and shared link.
 */
import type { ScreenProps } from '@/core/navigation';
import { sharedPage } from './sharedPage';
import { SharedWebScreen } from './SharedWebScreen';

/** One driving guide. */
export default function PopSciGuideInfo({ navigation, route }: ScreenProps<'PopSciGuideInfo'>) {
  const { url, data, shared } = sharedPage(route.params);
  return (
    <SharedWebScreen navigation={navigation} title={data.name || '行车指南'} url={url} shared={shared} />
  );
}
