/*
 * A static screen around one settings card: it gives the card its label and description and keeps
 * no state, so whatever turning the setting on involves happens inside AutoConnectCard. The hint
 * under the card tells the user that the convenience costs some extra battery.
 */
import { StyleSheet } from 'react-native';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { AutoConnectCard } from './settings/AutoConnectCard';

export default function AutoBleConnect({ navigation }: ScreenProps<'AutoBleConnect'>) {
  return (
    <Page>
      <TopBar navigation={navigation} text="蓝牙钥匙自动连接" />
      <AutoConnectCard
        label="自动连接车辆蓝牙"
        description="开启后, 携带手机走近车辆，蓝牙会自动匹配连接，车门将自动解锁。"
      />
      <Text style={styles.hint}>小贴士：这种无感体验会小幅增加手机耗电。</Text>
    </Page>
  );
}

const styles = StyleSheet.create({
  hint: {
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(28),
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    color: colors.textFaint,
  },
});
