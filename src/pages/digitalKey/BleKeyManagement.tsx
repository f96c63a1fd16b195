import IconChevronRight from '@tabler/icons-react-native/IconChevronRight';
import { Pressable, StyleSheet } from 'react-native';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { colorStyles, flexStyles, fontSizeStyles } from '@/core/styles';
import { getCurrentKey } from '@/digitalKey';
import { NotBuiltNotice } from '@/pages/NotBuilt';
import { vehicleModel } from '@/store/models/vehicleModel';

/** Until the key's own page is built: the way to its distances. */
export default function BleKeyManagement({ navigation }: ScreenProps<'BleKeyManagement'>) {
  const openCalibration = async () => {
    const { vin, plateNumber } = vehicleModel.getState().currentCar;
    const { dkId } = await getCurrentKey();
    navigation.navigate('DigitalCalibration', { vin, plateNumber, dkId });
  };

  return (
    <Page>
      <TopBar navigation={navigation} text="数字钥匙" />
      <Pressable
        accessibilityRole="button"
        onPress={openCalibration}
        style={[flexStyles.__row_between_center_, styles.row]}
      >
        <Text style={[colorStyles.__color_main_, fontSizeStyles.__size_14_]}>无感解闭锁距离调整</Text>
        <IconChevronRight size={getScaleWidth(18)} color={colors.textFaint} />
      </Pressable>
      <NotBuiltNotice />
    </Page>
  );
}

const styles = StyleSheet.create({
  row: {
    marginHorizontal: getScaleWidth(16),
    paddingHorizontal: getScaleWidth(16),
    minHeight: getScaleWidth(52),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
});
