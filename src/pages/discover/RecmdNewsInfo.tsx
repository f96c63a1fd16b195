/*
 * Shows a news article's web page under a fixed title, with the address taken from the route.
 */
import { WebScreen } from '@/components/web/WebScreen';
import type { ScreenProps } from '@/core/navigation';
import { text } from '@/core/read';

/** One article of the news. */
export default function RecmdNewsInfo({ navigation, route }: ScreenProps<'RecmdNewsInfo'>) {
  return <WebScreen navigation={navigation} title="栎澄资讯" url={text(route.params?.url)} />;
}
