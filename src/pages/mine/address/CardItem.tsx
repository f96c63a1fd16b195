/*
 * Draws one saved address as a card with three separate presses: the texts choose it, the pencil
 * edits it and the bin deletes it. Each hands the whole record to the caller, and the card keeps
 * no state of its own. Without `onPress` the text area is disabled and has no button role, while
 * both icons go on working.
 */
import IconEdit from '@tabler/icons-react-native/IconEdit';
import IconTrash from '@tabler/icons-react-native/IconTrash';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import type { DeliveryAddress } from '@/api/deliveryAddress';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface CardItemProps {
  data: DeliveryAddress;
  /** Missing where a card is only read. */
  onPress?: (address: DeliveryAddress) => void;
  onEdit: (address: DeliveryAddress) => void;
  /**
   * Called straight from the press: nothing is confirmed here, so a question to the user belongs
   * to the caller.
   */
  onDelete: (address: DeliveryAddress) => void;
  /**
   * Concerns this card alone. It turns the bin into a spinner and disables it, so a second press
   * can't ask for the same deletion, while choosing and editing stay possible.
   */
  isDeleting: boolean;
}

export const CardItem = ({ data, onPress, onEdit, onDelete, isDeleting }: CardItemProps) => (
  <View style={styles.card}>
    <Pressable
      accessibilityRole={onPress && 'button'}
      disabled={!onPress}
      onPress={() => onPress?.(data)}
      style={({ pressed }) => [styles.texts, pressed && styles.pressed]}
    >
      <View style={styles.head}>
        <Text style={styles.name} numberOfLines={1}>
          {data.name}
        </Text>
        <Text style={styles.name}>{data.phone}</Text>
        {data.isDefault && <Text style={styles.badge}>默认</Text>}
      </View>
      <Text style={styles.address}>{data.address}</Text>
    </Pressable>
    <IconButton label="编辑地址" size={getScaleWidth(32)} onPress={() => onEdit(data)}>
      <IconEdit size={getScaleWidth(20)} strokeWidth={1.5} color={colors.textLabel} />
    </IconButton>
    <IconButton
      label="删除地址"
      size={getScaleWidth(32)}
      busy={isDeleting}
      disabled={isDeleting}
      onPress={() => onDelete(data)}
    >
      {isDeleting ? (
        <ActivityIndicator size="small" color={colors.blue} />
      ) : (
        <IconTrash size={getScaleWidth(20)} strokeWidth={1.5} color={colors.textLabel} />
      )}
    </IconButton>
  </View>
);

/**
 * The left padding belongs to `texts` and not to `card`, so the area to press reaches the card's
 * left edge. The badge's background appends the alpha 33 to the orange, 51 of 255 or a fifth,
 * which needs that colour to be written as six hex digits.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(8),
    marginTop: getScaleWidth(12),
    marginHorizontal: getScaleWidth(14),
    paddingRight: getScaleWidth(10),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
  },
  texts: {
    flex: 1,
    gap: getScaleWidth(8),
    paddingVertical: getScaleWidth(16),
    paddingLeft: getScaleWidth(16),
  },
  pressed: { opacity: 0.6 },
  head: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(8) },
  name: {
    flexShrink: 1,
    fontSize: getScaleWidth(15),
    fontWeight: '500',
    fontVariant: ['tabular-nums'],
    color: colors.text,
  },
  badge: {
    paddingVertical: getScaleWidth(1),
    paddingHorizontal: getScaleWidth(6),
    borderRadius: getScaleWidth(4),
    fontSize: getScaleWidth(11),
    color: colors.orange,
    backgroundColor: `${colors.orange}33`,
  },
  address: { fontSize: getScaleWidth(13), lineHeight: getScaleWidth(19), color: colors.textLabel },
});
