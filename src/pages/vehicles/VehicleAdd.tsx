import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { reqVehicleList } from '@/api/vehicle';
import type { VehicleBaseRecord } from '@/api/vehicleBinding';
import { Button } from '@/components/forms/Button';
import { Page } from '@/components/page/Page';
import { Submitted } from '@/components/page/Submitted';
import { TopBar } from '@/components/page/TopBar';
import { leaveScreen, type ScreenProps } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { useAnswer } from '@/core/useAnswer';
import { BindingForm } from './binding/BindingForm';
import type { BindingIdentity } from './binding/bindingRules';
import { RuleModal } from './binding/RuleModal';
import { SearchForm } from './binding/SearchForm';

/** Applies for a vehicle: find it, say what one is to it, photograph the licences, send. */
export default function VehicleAdd({ navigation }: ScreenProps<'VehicleAdd'>) {
  // Without the list the cloud is left to refuse what is bound already.
  const { data: own = [] } = useAnswer(async () => accepted(await reqVehicleList(), '请求车辆列表失败!'), '');
  const [vehicle, setVehicle] = useState<VehicleBaseRecord>();
  /** Missing while the vehicle is still being searched for. */
  const [identity, setIdentity] = useState<BindingIdentity>();
  const [isAsking, setIsAsking] = useState(false);
  const [isSubmitted, setIsSubmitted] = useState(false);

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
      {isSubmitted && (
        <Submitted text="您的绑定申请已提交，请耐心等待审核">
          <Button text="返回" onPress={() => leaveScreen(navigation)} style={styles.back} />
        </Submitted>
      )}
      <RuleModal open={isAsking} onClose={() => setIsAsking(false)} onConfirm={confirm} />
    </Page>
  );
}

const styles = StyleSheet.create({ back: { marginLeft: 0 } });
