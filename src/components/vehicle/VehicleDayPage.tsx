import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { DayChangeView } from '@/components/pickers/DayChangeView';
import { today } from '@/components/pickers/days';
import type { AppNavigation } from '@/core/navigation';
import type { VehicleParams } from '@/core/routeParams';
import { DefaultPlateNumber, DefaultVIN, vehicleOf } from '@/store/models/vehicleModel';
import { VehicleTitle } from './VehicleTitle';

interface VehicleDayPageProps {
  navigation: AppNavigation;
  title: string;
  /** The vehicle to begin with; without one it is the current vehicle. */
  params?: Partial<VehicleParams>;
  /** Draws what is recorded of this vehicle on this day, "YYYY-MM-DD"; each press on a choice loads it, also again. */
  children: (vehicle: DayVehicle, day: string, presses: number) => ReactNode;
}

export type DayVehicle = Partial<VehicleParams> & { vin: string };

/** The records of one vehicle, day by day. */
export function VehicleDayPage({ navigation, title, params, children }: VehicleDayPageProps) {
  const [day, setDay] = useState(today);
  const [vehicle, setVehicle] = useState<DayVehicle>(() =>
    params?.plateNumber === DefaultPlateNumber ? { ...params, vin: DefaultVIN } : vehicleOf(params),
  );
  const [presses, setPresses] = useState(0);
  const press = () => setPresses(presses + 1);

  return (
    <Page>
      <TopBar navigation={navigation} text={title} />
      <VehicleTitle
        {...vehicle}
        onChangeVehicle={(chosenVin, chosenPlate, chosenNumber) => {
          setVehicle({ vin: chosenVin, plateNumber: chosenPlate, customNumbering: chosenNumber });
          press();
        }}
      />
      <DayChangeView
        onDateChanged={(chosen) => {
          setDay(chosen);
          press();
        }}
      />
      <View style={styles.records}>{children(vehicle, day, presses)}</View>
    </Page>
  );
}

const styles = StyleSheet.create({ records: { flex: 1 } });
