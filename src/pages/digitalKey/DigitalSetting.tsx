import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import type { ScreenProps } from '@/core/navigation';
import { AutoConnectCard } from './settings/AutoConnectCard';

export default function DigitalSetting({ navigation }: ScreenProps<'DigitalSetting'>) {
  return (
    <Page>
      <TopBar navigation={navigation} text="设置" />
      <AutoConnectCard
        label="自动连接附近车辆"
        description="开启后, 用户可以无需手动进行蓝牙连接, 可自动连接蓝牙"
      />
    </Page>
  );
}
