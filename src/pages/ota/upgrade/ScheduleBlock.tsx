import dayjs from 'dayjs';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { useTicks } from '@/components/useTicks';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { countdownText } from './countdownText';
import { NO_VERSION } from './pageStates';

interface ScheduleBlockProps {
  /** epoch ms */
  time?: number;
  version?: string;
}

/** When the installation will begin, and how long that is from now. */
export const ScheduleBlock = ({ time, version }: ScheduleBlockProps) => (
  <>
    <View style={styles.card}>
      <Text style={styles.title} accessibilityRole="header">
        已预约升级
      </Text>
      <Text style={styles.line}>预约升级时间: {time ? dayjs(time).format('YYYY/MM/DD HH:mm') : ''}</Text>
      <View style={styles.row}>
        <Text style={styles.line}>预约倒计时：</Text>
        <Countdown time={time} />
      </View>
    </View>
    <View style={[styles.card, styles.row]}>
      <Text style={styles.line}>最新版本</Text>
      <Text style={styles.version}>{version || NO_VERSION}</Text>
    </View>
  </>
);

/** Redraws itself each second, and nothing around it. */
function Countdown({ time }: Pick<ScheduleBlockProps, 'time'>) {
  useTicks(1000);
  return <Text style={styles.countdown}>{countdownText(time ? dayjs(time).diff() : 0)}</Text>;
}

const styles = StyleSheet.create({
  card: {
    padding: getScaleWidth(16),
    gap: getScaleWidth(10),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { fontSize: getScaleWidth(18), fontWeight: 'bold', color: colors.text },
  line: { fontSize: getScaleWidth(14), fontVariant: ['tabular-nums'], color: colors.textSoft },
  countdown: {
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(30),
    fontVariant: ['tabular-nums'],
    color: colors.blue,
  },
  version: { fontFamily: 'D-DIN-PRO-Bold', fontSize: getScaleWidth(20), color: colors.text },
});
