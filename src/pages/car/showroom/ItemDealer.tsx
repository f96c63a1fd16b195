/*
 * Shows one dealer with three ways on: to the list of all outlets, to the dealer himself by map or
 * phone, and to the booking of a test drive. The dealer and his distance come from
 * useNearestDealer, and until they arrive dashes hold their places. Presses on the title and the
 * two links pass through the wrapper from useEntry, while the way to the dealer is left to the
 * parent through onPressGo.
 */
import IconMapPin from '@tabler/icons-react-native/IconMapPin';
import IconNavigation from '@tabler/icons-react-native/IconNavigation';
import IconPhone from '@tabler/icons-react-native/IconPhone';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useEntry } from '@/account/useEntry';
import type { DealerRecord } from '@/api/outlets';
import type { VehicleTypeEntry } from '@/api/vehicleTypes';
import { Image } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { callPhone } from '@/core/systemSettings';
import { useModel } from '@/store/createModel';
import { resourceModel } from '@/store/models/resourceModel';
import { SectionTitle } from './SectionTitle';
import { TrialButton } from './TrialButton';
import { useNearestDealer } from './useNearestDealer';

interface ItemDealerProps {
  /** What a test drive is booked for. */
  type?: VehicleTypeEntry;
  /**
   * Called without a dealer when the link is pressed before one has been found, so the receiver
   * has to cope with undefined.
   */
  onPressGo: (dealer?: DealerRecord) => void;
}

/** The nearest dealer: the way there, his number, and a test drive. */
export function ItemDealer({ type, onPressGo }: ItemDealerProps) {
  // Selects this one picture address from the model instead of its whole state.
  const picture = useModel(resourceModel, (pictures) => pictures.R_Service_Distributor);
  // The distance is a ready text, '--' as long as none can be told, so the link then reads 距离--km.
  // It can stay '--' even with a dealer shown, when the search did not begin at the phone.
  const { dealer, distance } = useNearestDealer();
  // Wraps a handler and gives back the one to hand to onPress. The wrapped function may take the
  // navigation, as the title does, or ignore it, as both links do. The phone link does nothing
  // until there is a dealer.
  const entry = useEntry();
  return (
    <View style={styles.section}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="附近经销商，全部门店"
        onPress={entry((navigation) => navigation.navigate('ServiceDistributor'))}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <SectionTitle text="附近经销商" more="全部门店" />
      </Pressable>
      <Image source={{ uri: picture }} style={styles.picture} contentFit="cover" accessible={false} />
      <View style={styles.texts}>
        <View style={styles.name}>
          <IconMapPin size={ICON} strokeWidth={1.6} color={colors.text} />
          <Text style={styles.nameText} numberOfLines={2}>
            最近 {dealer?.name ?? '--'}
          </Text>
        </View>
        <Text style={styles.address} numberOfLines={2}>
          {dealer?.address ?? '--'}
        </Text>
        <View style={styles.links}>
          <Link text={`距离${distance}km`} onPress={entry(() => onPressGo(dealer))}>
            <IconNavigation size={ICON} strokeWidth={1.6} color={colors.blue} />
          </Link>
          <Link text="电话" onPress={entry(() => dealer && void callPhone(dealer.phone))}>
            <IconPhone size={ICON} strokeWidth={1.6} color={colors.blue} />
          </Link>
        </View>
      </View>
      <TrialButton type={type} color={colors.textFaint} margin={getScaleWidth(14)} />
    </View>
  );
}

/**
 * What the two links under the address differ in.
 */
interface LinkProps {
  text: string;
  onPress: () => void;
  /**
   * The icon, drawn before the text.
   */
  children: ReactNode;
}

/**
 * An icon and a text that are pressed as one. The text inside also serves as the label for screen
 * readers, so none is set here.
 */
const Link = ({ text, onPress, children }: LinkProps) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={({ pressed }) => [styles.link, pressed && styles.pressed]}
  >
    {children}
    <Text style={styles.linkText}>{text}</Text>
  </Pressable>
);

/**
 * Stands below the components that use it, which works because they read it only when they render,
 * after the whole module has run.
 */
const ICON = getScaleWidth(14);

/**
 * A link's minHeight of 44 is not scaled, so it stays large enough for a finger on narrow screens,
 * and tabular figures keep its width steady when the distance changes.
 */
const styles = StyleSheet.create({
  section: { paddingVertical: getScaleWidth(10) },
  pressed: { opacity: 0.6 },
  picture: {
    alignSelf: 'center',
    width: getScaleWidth(347),
    height: getScaleWidth(218),
    borderRadius: getScaleWidth(4),
  },
  texts: { paddingHorizontal: getScaleWidth(14), paddingTop: getScaleWidth(12) },
  name: { flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(4) },
  nameText: {
    flexShrink: 1,
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    color: colors.text,
  },
  address: {
    marginTop: getScaleWidth(4),
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    color: colors.textFaint,
  },
  links: { flexDirection: 'row', gap: getScaleWidth(12) },
  link: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(4) },
  linkText: { fontSize: getScaleWidth(12), fontVariant: ['tabular-nums'], color: colors.blue },
});
