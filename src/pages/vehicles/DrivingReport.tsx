import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import type { ScreenProps } from '@/core/navigation';

/** Empty until the cloud offers driving reports. */
export default function DrivingReport({ navigation }: ScreenProps<'DrivingReport'>) {
  return (
    <Page>
      <TopBar navigation={navigation} text="驾驶报告" />
    </Page>
  );
}
