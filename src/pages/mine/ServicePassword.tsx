import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import type { ScreenProps } from '@/core/navigation';

/** Known by its name alone: nothing is set here yet. */
export default function ServicePassword({ navigation }: ScreenProps<'ServicePassword'>) {
  return (
    <Page>
      <TopBar navigation={navigation} text="服务密码" />
    </Page>
  );
}
