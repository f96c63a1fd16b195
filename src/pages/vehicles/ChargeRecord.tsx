import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FlashList } from '@/components/lists/FlashList';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { DayChangeView } from '@/components/pickers/DayChangeView';
import { today } from '@/components/pickers/days';
import { VehicleTitle } from '@/components/vehicle/VehicleTitle';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { DefaultPlateNumber, DefaultVIN } from '@/store/models/vehicleModel';
import { ChargeCard } from './charges/ChargeCard';
import { useChargeRecords } from './charges/useChargeRecords';

/** The charges of one vehicle, day by day. */
export default function ChargeRecord({ navigation, route }: ScreenProps<'ChargeRecord'>) {
  const { vin = '', plateNumber, customNumbering } = route.params ?? {};
  const isDemo = plateNumber === DefaultPlateNumber;
  const [vehicle, setVehicle] = useState({ vin: isDemo ? DefaultVIN : vin, plateNumber, customNumbering });
  const [day, setDay] = useState(today);
  const { charges, isLoading, isRefreshing, load, refresh, retry } = useChargeRecords(vehicle.vin, day);
  const { bottom } = useSafeAreaInsets();

  return (
    <Page>
      <TopBar navigation={navigation} text="充电记录" />
      <VehicleTitle
        {...vehicle}
        onChangeVehicle={(chosenVin, chosenPlate, chosenNumber) => {
          setVehicle({ vin: chosenVin, plateNumber: chosenPlate, customNumbering: chosenNumber });
          load(chosenVin, day);
        }}
      />
      <DayChangeView
        onDateChanged={(chosen) => {
          setDay(chosen);
          load(vehicle.vin, chosen);
        }}
      />
      <View style={styles.records}>
        {isLoading && <LoadingPage background={false} />}
        {!isLoading && !charges && <NetworkError onLoad={retry} />}
        {!isLoading && charges?.length === 0 && <EmptyCarTip tip="暂无充电记录" />}
        {!isLoading && !!charges?.length && (
          <FlashList
            data={charges}
            renderItem={({ item }) => <ChargeCard charge={item} />}
            refreshControl={<ListRefresh refreshing={isRefreshing} onRefresh={refresh} />}
            contentContainerStyle={{
              paddingTop: getScaleWidth(12),
              paddingHorizontal: getScaleWidth(14),
              paddingBottom: bottom + getScaleWidth(12),
            }}
          />
        )}
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({ records: { flex: 1 } });
