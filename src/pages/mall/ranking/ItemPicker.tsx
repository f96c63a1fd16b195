import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import type { ActivityInstalment } from '@/api/activity';
import { Text } from '@/components/Text';
import { useTitleFace } from '@/components/useTitleFace';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { RUNNING } from './rankingRules';

const states: Record<number, string> = { [RUNNING]: '正在进行', 3: '已结束' };

/** The card of one instalment; the running one stands out. */
export function ItemPicker({ item }: { item: ActivityInstalment }) {
  const face = useTitleFace('AlimamaShuHeiTi-Bold');
  const isRunning = item.status === RUNNING;
  return (
    <View style={[styles.card, !isRunning && styles.resting]}>
      {isRunning && (
        <LinearGradient
          colors={['#4F95FF', colors.blue]}
          start={[0, 0]}
          end={[1, 1]}
          style={StyleSheet.absoluteFill}
        />
      )}
      <Text style={[styles.title, face]} numberOfLines={2}>
        {item.title}
      </Text>
      <View style={styles.state}>
        <Text style={styles.stateText}>{states[item.status ?? 0] ?? '未开始'}</Text>
      </View>
      <Text style={styles.time} numberOfLines={2}>
        活动时间: {item.time}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(200),
    height: getScaleWidth(140),
    justifyContent: 'space-between',
    padding: getScaleWidth(16),
    borderRadius: getScaleWidth(12),
    overflow: 'hidden',
  },
  resting: { backgroundColor: '#5D667399' },
  title: { fontSize: getScaleWidth(20), lineHeight: getScaleWidth(27), color: colors.white },
  state: {
    alignSelf: 'flex-start',
    paddingVertical: getScaleWidth(3),
    paddingHorizontal: getScaleWidth(8),
    borderRadius: getScaleWidth(11),
    backgroundColor: '#FFFFFF33',
  },
  stateText: { fontSize: getScaleWidth(11), lineHeight: getScaleWidth(16), color: colors.white },
  time: {
    fontSize: getScaleWidth(11),
    lineHeight: getScaleWidth(16),
    fontVariant: ['tabular-nums'],
    color: colors.white,
  },
});
