import { LoadingPage } from '@/components/page/LoadingPage';
import { Page } from '@/components/page/Page';

export default function LoginLoading() {
  return (
    <Page>
      <LoadingPage />
    </Page>
  );
}
