import { LoadingPage } from '@/components/LoadingPage';
import { Page } from '@/components/Page';

export default function LoginLoading() {
  return (
    <Page>
      <LoadingPage />
    </Page>
  );
}
