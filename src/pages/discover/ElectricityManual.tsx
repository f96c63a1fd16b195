/*
 * Shows one PDF manual under its title. The address is also the view's key, so another address
 * mounts a new PdfView.
 */
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import type { ScreenProps } from '@/core/navigation';
import { PdfView } from './manuals/PdfView';

/** One manual's pages. */
export default function ElectricityManual({ navigation, route }: ScreenProps<'ElectricityManual'>) {
  const { title, content = '' } = route.params ?? {};
  return (
    <Page>
      <TopBar navigation={navigation} text={title} />
      <PdfView key={content} address={content} />
    </Page>
  );
}
