import { LinearGradient } from 'expo-linear-gradient';
import IconChevronDown from '@tabler/icons-react-native/IconChevronDown';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { FleetVehicleRecord } from '@/api/vehicle';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { useShowNumber } from './getShowNumber';
import { VehiclesModal } from './VehiclesModal';

interface VehicleTitleProps {
  vin?: string;
  plateNumber?: string;
  customNumbering?: string;
  onChangeVehicle?: (
    vin: string,
    plateNumber: string | undefined,
    customNumbering: string | undefined,
    vehicle: FleetVehicleRecord,
  ) => void;
  /** The vehicle can't be changed here. */
  disabled?: boolean;
  /** Shows the period tabs. */
  showType?: boolean;
  /** 0 day, 1 month, 2 the last year, 3 a span of the user's own. */
  onChangeType?: (index: number) => void;
  /** Chooses among vehicles by their battery preheat. */
  showTempAble?: boolean;
}

const periods = ['日', '月', '近一年', '自定义'];

/** Says which vehicle a screen is about, and lets the user change it. */
export function VehicleTitle({
  vin = '',
  plateNumber,
  customNumbering,
  onChangeVehicle,
  disabled = false,
  showType = false,
  onChangeType,
  showTempAble,
}: VehicleTitleProps) {
  const [open, setOpen] = useState(false);
  const [period, setPeriod] = useState(0);
  const number = useShowNumber({ plateNumber, customNumbering });

  return (
    <View style={styles.block}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={disabled ? number : `选择车辆，当前${number}`}
        disabled={disabled}
        onPress={() => setOpen(true)}
        hitSlop={getScaleWidth(8)}
        style={({ pressed }) => [styles.line, pressed && styles.pressed]}
      >
        <Text style={styles.number} numberOfLines={1}>
          {number}
        </Text>
        {!disabled && <IconChevronDown size={getScaleWidth(18)} color={MAIN} />}
      </Pressable>
      <Text style={styles.vin} numberOfLines={1}>
        <Text style={styles.caption}>VIN </Text>
        {vin}
      </Text>
      {showType && (
        <View style={styles.periods} accessibilityRole="tablist">
          {periods.map((text, index) => (
            <Pressable
              key={text}
              accessibilityRole="tab"
              aria-selected={index === period}
              onPress={() => {
                setPeriod(index);
                onChangeType?.(index);
              }}
              style={styles.period}
            >
              <Text style={styles.periodText}>{text}</Text>
              {index === period ? (
                <LinearGradient
                  colors={['#9D69FD', colors.blue]}
                  start={[0, 0]}
                  end={[1, 0]}
                  style={styles.mark}
                />
              ) : (
                <View style={styles.mark} />
              )}
            </Pressable>
          ))}
        </View>
      )}
      <VehiclesModal
        open={open}
        vin={vin}
        showTempAble={showTempAble}
        onClose={() => setOpen(false)}
        onSubmit={(vehicle) => {
          onChangeVehicle?.(vehicle.vin, vehicle.plateNumber, vehicle.customNumbering, vehicle);
        }}
      />
    </View>
  );
}

const MAIN = colors.text;

const styles = StyleSheet.create({
  block: {
    minHeight: getScaleWidth(80),
    justifyContent: 'center',
    marginTop: getScaleWidth(16),
    paddingTop: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    gap: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(16),
  },
  pressed: { opacity: 0.6 },
  number: { flexShrink: 1, fontSize: getScaleWidth(18), fontWeight: 'bold', color: MAIN },
  vin: {
    marginTop: getScaleWidth(6),
    marginBottom: getScaleWidth(12),
    marginHorizontal: getScaleWidth(16),
    fontSize: getScaleWidth(13),
    color: MAIN,
  },
  caption: { color: colors.textFaint },
  periods: { flexDirection: 'row' },
  period: { width: '25%', height: getScaleWidth(44), alignItems: 'center', justifyContent: 'flex-end' },
  periodText: { fontSize: getScaleWidth(14), fontWeight: '500', color: MAIN },
  mark: {
    width: getScaleWidth(27),
    height: getScaleWidth(2),
    marginTop: getScaleWidth(8),
    borderRadius: getScaleWidth(1),
  },
});
