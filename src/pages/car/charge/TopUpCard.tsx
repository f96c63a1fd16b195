/*
 * Shows the figures of the 12 V battery, the switch for its automatic top-up, and a button that
 * starts or stops a top-up by hand. What it shows comes from `topUp`, the result of `useTopUp`,
 * and presses go back to that hook's `toggle` and `toggleAuto`, which decide what is allowed. The
 * card doesn't render the hook's `dialogs`, so whoever calls the hook has to.
 */
import IconBattery2 from '@tabler/icons-react-native/IconBattery2';
import IconBolt from '@tabler/icons-react-native/IconBolt';
import IconRefresh from '@tabler/icons-react-native/IconRefresh';
import { ActivityIndicator, Image, StyleSheet, View } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { cardStyles } from '../controls/cardStyles';
import { InfoButton } from './InfoButton';
import { SwitchRow } from '../controls/SwitchRow';
import type { useTopUp } from './useTopUp';

const TIP =
  '蓄电池补电功能开关默认为开启，开启后车辆将定期监测蓄电池容量，并在蓄电池容量低时，主动对蓄电池充电。(每次充电时长约为1小时，充电时车辆会自动启动上电)，防止车辆因长期停放出现亏电无法启动的情况。';

interface TopUpCardProps {
  /**
   * Follows the hook's return type, so a field renamed there no longer compiles here.
   */
  topUp: ReturnType<typeof useTopUp>;
  onExplain: (text: string) => void;
}

const icon = { size: getScaleWidth(20), strokeWidth: 1.6, color: colors.text };

/** The 12 V battery, without which a truck doesn't start. */
export function TopUpCard({ topUp, onExplain }: TopUpCardProps) {
  // `isRunning` is the state of the top-up, `isTurning` a command for it under way. The latter
  // puts a spinner in place of the picture, white on the blue of a running top-up and in the text
  // colour otherwise.
  const { status, voltage, soc, isLow, isAuto, isRunning, isTurning, isTurningAuto } = topUp;
  // A running top-up shows a word instead of the figures. Otherwise they read like '12.6V / 80%',
  // with '--' for a value that is null or undefined; a 0 is shown as 0. As long as `status` is
  // undefined, neither appears.
  const figures = { open: '充电中', close: `${voltage ?? '--'}V / ${soc ?? '--'}%` };

  return (
    <View style={[cardStyles.card, cardStyles.rows]}>
      <View style={cardStyles.row}>
        <IconBattery2 {...icon} />
        <Text style={cardStyles.label}>蓄电池电压/SOC</Text>
        {isLow && <View style={styles.dot} accessible accessibilityLabel="蓄电池电量低" />}
        <Text style={styles.figures}>{status && figures[status]}</Text>
      </View>
      <SwitchRow
        label="蓄电池补电功能开关"
        icon={<IconRefresh {...icon} />}
        info={<InfoButton onPress={() => onExplain(TIP)} />}
        value={isAuto}
        loading={isTurningAuto}
        onPress={topUp.toggleAuto}
      />
      <View style={cardStyles.row}>
        <IconBolt {...icon} />
        <Text style={cardStyles.label}>蓄电池补电启动</Text>
        <View style={styles.start}>
          <IconButton
            label={isRunning ? '停止补电' : '启动补电'}
            size={getScaleWidth(32)}
            busy={isTurning}
            onPress={topUp.toggle}
          >
            <View style={[styles.power, isRunning && styles.powerOn]}>
              {isTurning ? (
                <ActivityIndicator size={getScaleWidth(20)} color={isRunning ? colors.white : colors.text} />
              ) : (
                <Image
                  source={
                    isRunning
                      ? require('@/assets/images/car/icon_air_power.png')
                      : require('@/assets/images/car/icon_air_power_close.png')
                  }
                  style={[styles.icon, !isAuto && styles.faint]}
                />
              )}
            </View>
          </IconButton>
        </View>
      </View>
    </View>
  );
}

/**
 * `powerOn` comes after `power` in the style array and so replaces its background. `faint` dims
 * the picture while the automatic top-up is off, when a press brings only a message. The automatic
 * left margins push the figures and the button to the right end of their rows.
 */
const styles = StyleSheet.create({
  dot: {
    width: getScaleWidth(6),
    height: getScaleWidth(6),
    borderRadius: getScaleWidth(3),
    backgroundColor: colors.red,
  },
  figures: {
    marginLeft: 'auto',
    fontSize: getScaleWidth(14),
    fontWeight: 'bold',
    fontVariant: ['tabular-nums'],
    color: colors.text,
  },
  start: { marginLeft: 'auto' },
  power: {
    width: getScaleWidth(32),
    height: getScaleWidth(32),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(16),
    backgroundColor: '#F6F6F6',
  },
  powerOn: { backgroundColor: colors.blue },
  icon: { width: getScaleWidth(16), height: getScaleWidth(16) },
  faint: { opacity: 0.6 },
});
