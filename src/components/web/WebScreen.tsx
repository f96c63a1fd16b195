import type { ReactNode } from 'react';
import { LoadingPage } from '@/components/page/LoadingPage';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import type { AppNavigation } from '@/core/navigation';
import { WebPage, type WebPageProps } from './WebPage';

interface WebScreenProps extends Pick<WebPageProps, 'url' | 'filming'> {
  navigation: AppNavigation;
  title?: string;
  /** At the right end of the header. */
  right?: ReactNode;
}

/** A screen for one web page. The header's arrow closes it; the back key first walks back through the links followed. */
export const WebScreen = ({ navigation, title, right, ...page }: WebScreenProps) => (
  <Page>
    <TopBar navigation={navigation} text={title} right={right} />
    <WebPage {...page} navigation={navigation} loading={<LoadingPage />} />
  </Page>
);
