import { Pressable, StyleSheet, View } from 'react-native';
import type { ActivityRecord } from '@/api/activity';
import { activityBadge } from '@/components/activityBadge';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { Image } from '@/components/pictures/Image';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { ActivityFacts } from './ActivityFacts';

interface ItemRenderProps {
  data: ActivityRecord;
  onPressPicture: () => void;
  onPressDetail: () => void;
}

/** One activity of the list. */
export function ItemRender({ data, onPressPicture, onPressDetail }: ItemRenderProps) {
  const { text, ground, color } = activityBadge(data.status);
  return (
    <View style={styles.card}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${data.activityName}，${text}`}
        onPress={onPressPicture}
      >
        <Image source={{ uri: data.image }} style={styles.picture} />
        <View style={[styles.badge, { backgroundColor: ground }]}>
          <Text style={[styles.badgeText, { color }]}>{text}</Text>
        </View>
      </Pressable>
      <View style={styles.content}>
        <Text style={styles.title} numberOfLines={1}>
          {data.activityTitle}
        </Text>
        <ActivityFacts data={data}>
          <Button
            text="查看详情"
            onPress={onPressDetail}
            style={styles.button}
            textStyle={styles.buttonText}
          />
        </ActivityFacts>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: getScaleWidth(12), overflow: 'hidden', backgroundColor: colors.white },
  picture: { width: '100%', aspectRatio: 375 / 220, backgroundColor: colors.blueTint },
  badge: {
    position: 'absolute',
    top: 0,
    right: 0,
    paddingVertical: getScaleWidth(4),
    paddingHorizontal: getScaleWidth(10),
    borderBottomLeftRadius: getScaleWidth(12),
  },
  badgeText: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(17) },
  content: { gap: getScaleWidth(8), padding: getScaleWidth(14) },
  title: {
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(22),
    fontWeight: 'bold',
    color: colors.text,
  },
  button: {
    width: getScaleWidth(80),
    height: getScaleWidth(32),
    marginLeft: 0,
    // The thumb gets its 44 points without the card growing.
    marginVertical: getScaleWidth(-4),
    borderWidth: 1,
    borderColor: colors.text,
    borderRadius: getScaleWidth(16),
    backgroundColor: colors.white,
  },
  buttonText: { fontSize: getScaleWidth(12), fontWeight: '500', color: colors.text },
});
