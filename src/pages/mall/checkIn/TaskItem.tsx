import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View } from 'react-native';
import type { PointsTask } from '@/api/points';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { formatCredits } from '../formatCredits';
import { isDone } from './checkInRules';
import { TaskIcon } from './TaskIcon';

interface TaskItemProps {
  item: PointsTask;
  onPress: () => void;
}

/** One task, what it earns and how far the user is with it. */
export function TaskItem({ item, onPress }: TaskItemProps) {
  const { taskName, points, description, progress, totalProgress, image } = item;
  const done = isDone(item);
  return (
    <View style={styles.row}>
      <LinearGradient colors={['#7DB0FF', colors.blue]} start={[0, 0]} end={[1, 1]} style={styles.badge}>
        <TaskIcon name={image} size={getScaleWidth(20)} />
      </LinearGradient>
      <View style={styles.middle}>
        <View style={styles.head}>
          <Text style={styles.name} numberOfLines={2}>
            {taskName || '--'}
          </Text>
          <View style={styles.tag}>
            <Text style={styles.tagText}>{formatCredits(points)}积分</Text>
          </View>
        </View>
        <Text style={styles.description}>
          {description}(<Text style={styles.progress}>{progress ?? 0}</Text>/{totalProgress ?? 1})
        </Text>
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${taskName || '--'}，${done ? '已完成' : '去完成'}`}
        onPress={onPress}
        hitSlop={getScaleWidth(10)}
        style={({ pressed }) => [styles.pill, done && styles.donePill, pressed && styles.pressed]}
      >
        <Text style={[styles.pillText, done && styles.doneText]}>{done ? '已完成' : '去完成'}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(12),
    marginTop: getScaleWidth(10),
    padding: getScaleWidth(14),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.white,
  },
  badge: {
    width: getScaleWidth(40),
    height: getScaleWidth(40),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(20),
  },
  middle: { flex: 1, gap: getScaleWidth(4) },
  head: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(6) },
  name: {
    flexShrink: 1,
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  tag: {
    paddingHorizontal: getScaleWidth(6),
    paddingVertical: getScaleWidth(1),
    borderRadius: getScaleWidth(4),
    backgroundColor: '#FEECEC',
  },
  tagText: { fontSize: getScaleWidth(11), lineHeight: getScaleWidth(15), color: colors.red },
  description: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(17), color: colors.textSoft },
  progress: { color: colors.blue },
  pill: {
    paddingHorizontal: getScaleWidth(12),
    paddingVertical: getScaleWidth(5),
    borderWidth: 1,
    borderColor: colors.text,
    borderRadius: getScaleWidth(14),
  },
  donePill: { borderColor: colors.textFaint },
  pressed: { opacity: 0.6 },
  pillText: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(16), color: colors.text },
  doneText: { color: colors.textFaint },
});
