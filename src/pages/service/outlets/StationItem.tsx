/*
 * Draws one outlet as a card: its picture at the left, its texts and two pressable links at the
 * right. The card keeps no state: the caller hands in the picture, the distance as finished text
 * and what the first link does, while the second one calls the outlet's own number. Both links go
 * through the local Link, which takes an icon as its child.
 */
import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import IconPhone from '@tabler/icons-react-native/IconPhone';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Outlet } from '@/api/outlets';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { callPhone } from '@/core/systemSettings';
import { OutletText } from './OutletText';

interface StationItemProps {
  /**
   * Its name goes into what a screen reader says of both links, its phone into the second link.
   */
  item: Outlet;
  /** The same for all of a kind. */
  picture: string;
  /** In kilometres. */
  distance: string;
  onPressGo: () => void;
}

/** A service station or dealer of a finder: leads there, or calls. */
export const StationItem = ({ item, picture, distance, onPressGo }: StationItemProps) => (
  <View style={styles.card}>
    <Image source={{ uri: picture }} style={styles.picture} contentFit="cover" />
    <View style={styles.texts}>
      <OutletText outlet={item} />
      <View style={styles.links}>
        <Link label={`导航到${item.name}`} text={`距离${distance}km`} onPress={onPressGo}>
          <IconMapPin size={ICON} strokeWidth={1.6} color={colors.blue} />
        </Link>
        <Link label={`致电${item.name}`} text={item.phone} onPress={() => void callPhone(item.phone)}>
          <IconPhone size={ICON} strokeWidth={1.6} color={colors.blue} />
        </Link>
      </View>
    </View>
  </View>
);

interface LinkProps {
  label: string;
  /**
   * May be missing, as a phone number can be; then the label is read alone, without the comma that
   * joins the two.
   */
  text?: string;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The visible text is just a distance or a number, so the label says what a press does: a distance
 * of 1.3 is read as the label for the way there, then "距离1.3km".
 */
const Link = ({ label, text, onPress, children }: LinkProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={text ? `${label}，${text}` : label}
    onPress={onPress}
    style={({ pressed }) => [styles.link, pressed && styles.pressed]}
  >
    {children}
    <Text style={styles.linkText} numberOfLines={1}>
      {text}
    </Text>
  </Pressable>
);

/**
 * Worked out once, when the module loads; the components above read it later, while they render,
 * so it may stand below them.
 */
const ICON = getScaleWidth(14);

/**
 * A link stays 44 high on every screen, for the finger. The negative margin of 10 lets the row of
 * links reach into the card's bottom padding of 10, so that this height doesn't make the card
 * taller. Both flexShrink and minWidth 0 are needed for a long text to be cut to its one line
 * instead of pushing the other link out.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: getScaleWidth(12),
    marginBottom: getScaleWidth(12),
    padding: getScaleWidth(10),
    borderRadius: getScaleWidth(10),
    backgroundColor: colors.white,
    boxShadow: '0 2px 8px rgba(5, 22, 31, 0.06)',
  },
  picture: {
    width: getScaleWidth(117),
    minHeight: getScaleWidth(94),
    borderRadius: getScaleWidth(6),
  },
  texts: { flex: 1, minWidth: 0 },
  links: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: getScaleWidth(8),
    marginBottom: getScaleWidth(-10),
  },
  link: { height: 44, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(3) },
  pressed: { opacity: 0.5 },
  linkText: {
    flexShrink: 1,
    fontSize: getScaleWidth(12),
    fontVariant: ['tabular-nums'],
    color: colors.blue,
  },
});
