import { Fragment, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ControlType } from '@/api/vehicleSocket';
import { NoticeModal } from '@/components/dialogs/NoticeModal';
import { RealNameModal } from '@/components/dialogs/RealNameModal';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { Utils } from '@/components/vehicle/Utils';
import { colors } from '@/core/colors';
import { TEST_RUNNING_CHARGE_SOC } from '@/core/flags';
import type { ScreenProps } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { commandedVin } from '@/services/commandedVehicle';
import { offersControl } from '@/services/controlGuards';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { CircularProgressWithGradient } from './charge/CircularProgressWithGradient';
import { LimitCard } from './charge/LimitCard';
import { OneTimeLimit } from './charge/OneTimeLimit';
import { SwitchRow } from './controls/SwitchRow';
import { TopUpCard } from './charge/TopUpCard';
import { useChargeSettings } from './charge/useChargeSettings';
import { useTopUp } from './charge/useTopUp';
import { chargingText } from './controls/chargingText';
import { SwitchingCover } from './controls/SwitchingCover';

const CHARGING = 1;
const FULL = 100;

/** The traction battery with its charge limit, and the 12 V battery. */
export default function VehicleCharge({ navigation }: ScreenProps<'VehicleCharge'>) {
  // Another vehicle has settings of its own.
  const vin = useModel(vehicleModel, commandedVin);
  return (
    <Page>
      <TopBar navigation={navigation} text="电池管理" />
      <View style={styles.content}>
        <Batteries key={vin} />
        <SwitchingCover />
      </View>
    </Page>
  );
}

function Batteries() {
  const { left, right, bottom } = useSafeAreaInsets();
  const settings = useChargeSettings();
  const topUp = useTopUp();
  const [tip, setTip] = useState<string>();
  // Offered or not: that comes with the vehicle's record.
  const hasTopUp = useModel(vehicleModel, () => offersControl(ControlType.CTRL_TYPE_BATTERY));

  return (
    <>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{
          paddingLeft: left,
          paddingRight: right,
          paddingBottom: bottom + getScaleWidth(24),
        }}
      >
        <TractionBattery />
        {TEST_RUNNING_CHARGE_SOC ? (
          <OneTimeLimit onExplain={setTip} />
        ) : (
          <LimitCard
            limit={settings.limit}
            min={50}
            step={10}
            onMove={settings.moveLimit}
            onChoose={settings.chooseLimit}
          >
            <SwitchRow
              label="充电完成提醒"
              value={settings.reminds}
              loading={settings.isTurningReminder}
              onPress={settings.toggleReminder}
            />
          </LimitCard>
        )}
        {hasTopUp && <TopUpCard topUp={topUp} onExplain={setTip} />}
      </ScrollView>
      <RealNameModal visible={settings.asksForName} onClose={settings.closeName} />
      <NoticeModal open={tip !== undefined} title="提示" text={tip} onClose={() => setTip(undefined)} />
      {topUp.dialogs.map((dialogs, index) => (
        <Fragment key={index}>{dialogs}</Fragment>
      ))}
    </>
  );
}

function TractionBattery() {
  const information = useModel(vehicleModel, (state) =>
    state.mock ? state.mockInformation : state.information,
  );
  const { vcuSoc, soc, rechargeStatus } = information;
  const charge = vcuSoc || soc;
  const text = Utils.getSoc(charge);
  return (
    <CircularProgressWithGradient
      progress={text === '--' ? 0 : (charge ?? 0) / FULL}
      animated={rechargeStatus === CHARGING}
    >
      <View style={styles.charge}>
        <Text style={styles.percent}>{text}</Text>
        {text !== '--' && <Text style={styles.unit}>%</Text>}
      </View>
      <Text style={styles.state}>{chargingText(information)}</Text>
    </CircularProgressWithGradient>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  charge: { flexDirection: 'row', alignItems: 'baseline' },
  percent: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(44), color: colors.text },
  unit: { fontSize: getScaleWidth(16), color: colors.text },
  state: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(20), color: colors.textSoft },
});
