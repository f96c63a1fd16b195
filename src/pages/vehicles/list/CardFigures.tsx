import IconBolt from '@tabler/icons-react-native/IconBolt';
import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { OnlineVehicleInfo } from '@/api/fleet';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { Text } from '@/components/Text';
import { Utils } from '@/components/vehicle/Utils';
import { colors } from '@/core/colors';
import { resetStrongMileage } from '@/core/distance';
import { getScaleWidth } from '@/core/scale';

interface CardFiguresProps {
  vehicle: FleetVehicleRecord;
  live?: OnlineVehicleInfo;
}

/** Where the vehicle is, and its mileage and charge. */
export function CardFigures({ vehicle, live }: CardFiguresProps) {
  const { totalMileage, todayMileage, isCharging } = vehicle;
  const soc = live?.vcuSoc || live?.soc || undefined;
  const charge = Utils.getSoc(soc);
  const color = Utils.getSocColor(soc);
  return (
    <>
      <View style={styles.place}>
        <IconMapPin size={getScaleWidth(14)} color={GREY} />
        <Text style={styles.address} numberOfLines={1}>
          {vehicle.address || live?.address || '未知位置'}
        </Text>
        <Text style={styles.time}>{live?.timestamp ?? ''}</Text>
      </View>
      <View style={styles.figures}>
        <Figure caption="总里程(km)" value={resetStrongMileage(totalMileage) ?? '0'} />
        <Figure
          caption={isCharging ? '剩余电量(充电中)' : '剩余电量'}
          value={charge}
          unit={charge === '--' ? undefined : '%'}
          color={color}
          icon={isCharging && <IconBolt size={getScaleWidth(16)} color={colors.green} fill={colors.green} />}
        />
        <Figure
          caption="今日里程(km)"
          value={
            todayMileage === undefined || todayMileage === null ? '--' : String(Math.round(todayMileage))
          }
        />
      </View>
    </>
  );
}

interface FigureProps {
  caption: string;
  value: string;
  unit?: string;
  color?: string;
  icon?: ReactNode;
}

function Figure({ caption, value, unit, color = colors.text, icon }: FigureProps) {
  return (
    <View style={styles.figure}>
      <View style={styles.valueLine}>
        <Text style={[styles.value, { color }]} numberOfLines={1}>
          {value}
          {unit && <Text style={styles.unit}>{unit}</Text>}
        </Text>
        {icon}
      </View>
      <Text style={styles.caption} numberOfLines={1}>
        {caption}
      </Text>
    </View>
  );
}

const GREY = colors.textFaint;

const styles = StyleSheet.create({
  place: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(4),
    marginTop: getScaleWidth(12),
  },
  address: { flex: 1, fontSize: getScaleWidth(12), color: colors.textMuted },
  time: { fontFamily: 'D-DIN-PRO-Regular', fontSize: getScaleWidth(12), color: GREY },
  figures: {
    flexDirection: 'row',
    marginTop: getScaleWidth(10),
    paddingVertical: getScaleWidth(10),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.panel,
  },
  figure: { flex: 1, alignItems: 'center', gap: getScaleWidth(2), paddingHorizontal: getScaleWidth(2) },
  valueLine: { height: getScaleWidth(24), flexDirection: 'row', alignItems: 'center' },
  value: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(20), lineHeight: getScaleWidth(24) },
  unit: { fontFamily: 'D-DIN-PRO-Medium', fontSize: getScaleWidth(13) },
  caption: { fontSize: getScaleWidth(11), color: GREY },
});
