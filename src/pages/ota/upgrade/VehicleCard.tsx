import { Pressable, StyleSheet, View } from 'react-native';
import type { OTAUpgradeInfo } from '@/api/ota';
import { Text } from '@/components/Text';
import { VehicleConnect } from '@/components/vehicle/VehicleConnect';
import { VehiclePicture } from '@/components/vehicle/VehiclePicture';
import { VehicleStatus } from '@/components/vehicle/VehicleStatus';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { NO_VERSION } from './pageStates';

interface VehicleCardProps {
  vin: string;
  plateNumber?: string;
  modelName: string;
  info?: OTAUpgradeInfo;
  onOpenHistory: () => void;
}

/** The truck and its newest version. Only of the current vehicle are state and picture known here. */
export function VehicleCard({ vin, plateNumber, modelName, info, onOpenHistory }: VehicleCardProps) {
  const isCurrent = useModel(
    vehicleModel,
    ({ mock, currentCar }) => !mock && !!vin && currentCar?.vin === vin,
  );
  const img = useModel(vehicleModel, ({ currentCar }) => currentCar?.img);
  const offered = info?.upgradeVersion?.versionNumber;

  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.plate}>{plateNumber ?? ''}</Text>
        {isCurrent && <VehicleStatus />}
        <View style={styles.badge}>{isCurrent && <VehicleConnect />}</View>
      </View>
      <View style={styles.body}>
        <View style={styles.facts}>
          <Text style={styles.model}>{modelName}</Text>
          <Text style={styles.caption}>{offered ? '更新版本' : '最新版本'}</Text>
          <Text style={styles.version}>{offered || info?.nowVersion?.versionNumber || NO_VERSION}</Text>
          <Pressable accessibilityRole="link" onPress={onOpenHistory} style={styles.link}>
            <Text style={styles.linkText}>查看历史版本</Text>
          </Pressable>
        </View>
        <VehiclePicture img={isCurrent ? img : undefined} standard="R_Car_Mine" style={styles.picture} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    padding: getScaleWidth(16),
    paddingBottom: getScaleWidth(4),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  facts: { flex: 1 },
  head: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(8) },
  body: { flexDirection: 'row', alignItems: 'flex-end' },
  plate: { flexShrink: 1, fontSize: getScaleWidth(18), fontWeight: 'bold', color: colors.text },
  model: {
    marginTop: getScaleWidth(6),
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(18),
    color: colors.textSoft,
  },
  caption: { marginTop: getScaleWidth(18), fontSize: getScaleWidth(13), color: colors.textFaint },
  version: {
    marginTop: getScaleWidth(4),
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(26),
    color: colors.text,
  },
  link: { minHeight: 44, justifyContent: 'center', alignSelf: 'flex-start' },
  linkText: { fontSize: getScaleWidth(13), color: colors.blue },
  badge: { height: getScaleWidth(24), marginLeft: 'auto' },
  picture: { width: getScaleWidth(130), height: getScaleWidth(87), marginBottom: getScaleWidth(12) },
});
