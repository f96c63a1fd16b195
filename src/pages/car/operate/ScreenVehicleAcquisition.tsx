/*
 * Offers users without a vehicle two ways on, binding one or looking at pictures of the models,
 * both behind a login.
 */
import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Global } from '@/account/gate';
import { LinkRow } from '@/components/forms/LinkRow';
import { LoginTip } from '@/components/page/LoginTip';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { NotBuiltNotice } from '@/pages/NotBuilt';

/** What users without a vehicle see in its place. */
export function ScreenVehicleAcquisition() {
  const navigation = useNavigation<AppNavigation>();
  const { top } = useSafeAreaInsets();
  // Navigates once loadLogin has answered with a truthy value; otherwise the user stays on this
  // page. The rows do not wait for the promise.
  const open = async (screen: 'VehicleAdd' | 'VehicleDetailImages') => {
    if (await Global.loadLogin()) navigation.navigate(screen);
  };
  return (
    <View style={styles.page}>
      <View style={[styles.rows, { marginTop: top + getScaleWidth(16) }]}>
        <LinkRow text="绑定车辆" onPress={() => void open('VehicleAdd')} />
        <LinkRow text="车型实图" value="了解更多" divided onPress={() => void open('VehicleDetailImages')} />
      </View>
      <NotBuiltNotice />
      <LoginTip />
    </View>
  );
}

/**
 * The hidden overflow clips the two rows to the rounded corners of their container.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  rows: { marginHorizontal: getScaleWidth(14), borderRadius: getScaleWidth(10), overflow: 'hidden' },
});
