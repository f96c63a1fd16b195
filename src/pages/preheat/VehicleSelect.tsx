import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FlashList } from '@/components/lists/FlashList';
import { ListRefresh } from '@/components/lists/ListRefresh';
import { EmptyCarTip } from '@/components/page/EmptyCarTip';
import { LoadingPage } from '@/components/page/LoadingPage';
import { NetworkError } from '@/components/page/NetworkError';
import { PageContainer } from '@/components/page/PageContainer';
import { TopBar } from '@/components/page/TopBar';
import { PreheatNotice } from '@/components/vehicle/PreheatMark';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { useNewest } from '@/core/newest';
import { list, record, text } from '@/core/read';
import { getScaleWidth } from '@/core/scale';
import { vehicleSelect } from './events';
import { useVehicleRows } from './select/useVehicleRows';
import { TableHeader, VehicleItem } from './select/VehicleItem';

/** The form below has its vehicles before this screen has gone. */
const LEAVE_MS = 500;
const chosenRows = list(record({ id: text, vin: text }));

/** Ticks several vehicles for a preheat. */
export default function VehicleSelect({ navigation, route }: ScreenProps<'VehicleSelect'>) {
  const [chosenBefore] = useState(() =>
    chosenRows(route.params?.vehicleSelect).map(({ id, vin = '' }) => id || vin),
  );
  const { rows, busy, failed, reload, selectedVehicles, isAllSelect, toggleVehicle, toggleAll } =
    useVehicleRows(chosenBefore);
  const begin = useNewest();

  const confirm = () => {
    vehicleSelect.emit({ data: rows.filter(({ id }) => selectedVehicles.has(id)) });
    const isHere = begin();
    setTimeout(() => isHere() && leaveScreen(navigation), LEAVE_MS);
  };

  const isLoaded = !busy && !failed;
  return (
    <PageContainer
      showBottomBar
      {...(isLoaded && {
        selectedCount: selectedVehicles.size,
        isAllSelect,
        onToggleAllSelect: toggleAll,
        onConfirm: confirm,
      })}
    >
      <TopBar navigation={navigation} text="选择车辆" />
      <PreheatNotice />
      <View style={styles.list}>
        {busy && <LoadingPage background={false} />}
        {!busy && failed && <NetworkError onLoad={reload} />}
        {isLoaded && !rows.length && <EmptyCarTip tip="暂无可用车辆" />}
        {isLoaded && rows.length > 0 && (
          <>
            <TableHeader />
            <FlashList
              data={rows}
              extraData={selectedVehicles}
              keyExtractor={({ id }) => id}
              renderItem={({ item }) => (
                <VehicleItem
                  item={item}
                  isSelected={selectedVehicles.has(item.id)}
                  toggleVehicle={toggleVehicle}
                />
              )}
              refreshControl={<ListRefresh refreshing={false} onRefresh={reload} />}
            />
          </>
        )}
      </View>
    </PageContainer>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1, paddingHorizontal: getScaleWidth(14), paddingTop: getScaleWidth(12) },
});
