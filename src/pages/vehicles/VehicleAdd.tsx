import { useEffect, useState } from 'react';
import { reqVehicleList, type FleetVehicleRecord } from '@/api/vehicle';
import type { VehicleBaseRecord } from '@/api/vehicleBinding';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { logError } from '@/core/log';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { BindingForm } from './binding/BindingForm';
import type { BindingIdentity } from './binding/bindingRules';
import { RuleModal } from './binding/RuleModal';
import { SearchForm } from './binding/SearchForm';
import { SubmittedView } from './binding/SubmittedView';

/** Applies for a vehicle: find it, say what one is to it, photograph the licences, send. */
export default function VehicleAdd({ navigation }: ScreenProps<'VehicleAdd'>) {
  const [own, setOwn] = useState<FleetVehicleRecord[]>([]);
  const [vehicle, setVehicle] = useState<VehicleBaseRecord>();
  /** Missing while the vehicle is still being searched for. */
  const [identity, setIdentity] = useState<BindingIdentity>();
  const [isAsking, setIsAsking] = useState(false);
  const [isSubmitted, setIsSubmitted] = useState(false);

  useEffect(() => {
    // Without the list the cloud is left to refuse what is bound already.
    reqVehicleList().then(
      ({ data }) => setOwn(data),
      (error) => logError('[VehicleAdd]', error),
    );
  }, []);

  const choose = (found: VehicleBaseRecord) => {
    setVehicle(found);
    setIsAsking(true);
  };
  const confirm = (chosen: BindingIdentity) => {
    setIsAsking(false);
    setIdentity(chosen);
  };

  return (
    <Page>
      <TopBar navigation={navigation} text="添加车辆" />
      {!identity && <SearchForm data={own} onConfirm={choose} />}
      {vehicle && identity && !isSubmitted && (
        <BindingForm
          vehicle={vehicle}
          identity={identity}
          onChangeIdentity={() => setIsAsking(true)}
          onSubmitted={() => setIsSubmitted(true)}
        />
      )}
      {isSubmitted && <SubmittedView onBack={() => leaveScreen(navigation)} />}
      <RuleModal open={isAsking} onClose={() => setIsAsking(false)} onConfirm={confirm} />
    </Page>
  );
}
