/*
 * Draws one article as a card that is a single button: picture on the left, title, time and source
 * on the right. It keeps no state; the feed hands in the article and decides what a press does.
 * The picture's address is also its recycling key, so a card reused for another article does not
 * go on showing the old picture.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import type { Article } from '@/api/content';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { shadowStyles } from '@/core/styles';

/**
 * What a feed gives to each card.
 */
interface ArticleCardProps {
  /**
   * Its image address, title and creation time are shown as they come, with no formatting here.
   */
  article: Article;
  /** Who publishes it. */
  source?: string;
  /**
   * Called for a press anywhere on the card.
   */
  onPress: () => void;
}

/** One piece of news, guide or honour in a feed. */
export const ArticleCard = ({ article, source, onPress }: ArticleCardProps) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.card, pressed && styles.pressed]}
  >
    <Image
      source={{ uri: article.imageUrl }}
      recyclingKey={article.imageUrl}
      style={styles.picture}
      contentFit="cover"
    />
    <View style={styles.texts}>
      <Text style={styles.title} numberOfLines={2}>
        {article.title}
      </Text>
      <View style={styles.foot}>
        <Text style={styles.time} numberOfLines={2}>
          {article.createTime}
        </Text>
        {source && <Text style={styles.source}>{source}</Text>}
      </View>
    </View>
  </Pressable>
);

/**
 * The fixed height is the picture's 100 and twice the padding of 8. The texts fit at their
 * longest: two lines of title take 42 and two of time 34, together 76 of the 92 left inside their
 * own padding.
 */
const styles = StyleSheet.create({
  card: {
    height: getScaleWidth(116),
    flexDirection: 'row',
    gap: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    marginBottom: getScaleWidth(8),
    padding: getScaleWidth(8),
    borderRadius: getScaleWidth(16),
    backgroundColor: colors.white,
    ...shadowStyles.__shadow_default_,
  },
  pressed: { opacity: 0.8 },
  picture: {
    width: getScaleWidth(112),
    height: getScaleWidth(100),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.stripe,
  },
  texts: { flex: 1, justifyContent: 'space-between', paddingVertical: getScaleWidth(4) },
  title: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(21),
    fontWeight: 'bold',
    color: colors.text,
  },
  foot: { flexDirection: 'row', alignItems: 'flex-end', gap: getScaleWidth(8) },
  time: {
    flex: 1,
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(17),
    color: '#ADB5BD',
  },
  source: { fontSize: getScaleWidth(12), lineHeight: getScaleWidth(17), color: colors.blue },
});
