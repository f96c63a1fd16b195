import IconTools from '@tabler/icons-react-native/IconTools';
import { StyleSheet, View } from 'react-native';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { colorStyles, fontSizeStyles } from '@/core/styles';

/** The common page of every screen that is not built yet. */
export default function NotBuilt({ navigation }: ScreenProps<'Settings'>) {
  return (
    <Page>
      <TopBar navigation={navigation} />
      <NotBuiltNotice />
    </Page>
  );
}

export function NotBuiltNotice() {
  return (
    <View style={styles.notice}>
      <View style={styles.sign}>
        <IconTools size={getScaleWidth(36)} strokeWidth={1.5} color={colors.blue} />
      </View>
      <Text style={[colorStyles.__color_main_, fontSizeStyles.__size_16_]}>功能建设中</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: getScaleWidth(16) },
  sign: {
    width: getScaleWidth(80),
    height: getScaleWidth(80),
    borderRadius: getScaleWidth(40),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.blueTint,
  },
});
