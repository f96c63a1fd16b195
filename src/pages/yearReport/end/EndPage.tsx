/*
 * Lays out the last page: the card, two buttons and the logo over the page's scene. The card is
 * shrunk to the room that the rest leaves, while the caller takes its picture through `ref` in the
 * fixed size `CARD_PIXELS`. The heights below the card are constants that serve both the styles
 * and the sum `FOOT`, so the two have to change together.
 */
import type { Ref } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { Button } from '@/components/forms/Button';
import { CapturedPicture, CapturedView, type CapturedViewHandle } from '@/components/pictures/CapturedView';
import { Image as CoverImage } from '@/components/pictures/Image';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { PageSpace } from '../pager/ReportCard';
import type { ReportBadge, ReportPage } from '../rules/reportPage';

/** The card as a picture, three pixels a point of the design. */
export const CARD_PIXELS = [900, 1560] as const;

interface EndPageProps {
  /** Takes the card's picture. */
  ref: Ref<CapturedViewHandle>;
  /**
   * Its first badge is shown; without badges the card keeps just its printed background.
   */
  page: ReportPage;
  space: PageSpace;
  /** The card is on its way to a file. */
  busy: boolean;
  onRestart: () => void;
  onShare: () => void;
}

/** The year's badge on a card that can be sent to others. */
export function EndPage({
  ref,
  page: { background, badges = [] },
  space,
  busy,
  onRestart,
  onShare,
}: EndPageProps) {
  // At scale 1 `FOOT` is 12 + 52 + 12 + 28 = 104. A height of 812 with 100 above and 46 below
  // leaves 562, more than the card's 520, so the scale stays 1. A height of 667 with 76 and 16
  // leaves 471, and the card shrinks to about 0.91. It is never enlarged.
  const room = space.height - space.top - space.bottom - FOOT;
  const scale = Math.min(1, room / CARD.height);
  return (
    <View style={styles.page}>
      {/* A browser would take a picture along with the mouse. */}
      <View style={StyleSheet.absoluteFill} pointerEvents="none">
        <CoverImage source={background} contentFit="cover" style={StyleSheet.absoluteFill} />
      </View>
      <View style={[styles.room, { marginTop: space.top, height: room }]}>
        {/* A short phone shows the card smaller; its picture stays the same. */}
        <View style={[styles.frame, { transform: [{ scale }] }]}>
          <CapturedView ref={ref} style={styles.card}>
            <CapturedPicture
              source={require('@/assets/images/yearReport/end_model.png')}
              resizeMode="stretch"
              style={styles.picture}
            />
            {badges.length > 0 && <Badge badge={badges[0]} />}
          </CapturedView>
        </View>
      </View>
      <View style={styles.buttons}>
        <Button
          text="再次观看年度报告"
          onPress={onRestart}
          style={[styles.button, styles.outlined]}
          textStyle={[styles.buttonText, styles.dark]}
        />
        <Button
          text="分享我的年度报告"
          loading={busy}
          onPress={onShare}
          style={styles.button}
          textStyle={styles.buttonText}
        />
      </View>
      <Image source={require('@/assets/images/yearReport/icon_logo.png')} style={styles.logo} />
    </View>
  );
}

/**
 * Captions and scores are paired by position, so both lists must keep the same order; a caption
 * without a score stands alone. The caption is also the key and must not occur twice on a badge. A
 * missing icon or image is left out, and what follows moves up.
 */
const Badge = ({ badge: { icon, image, connect, score } }: { badge: ReportBadge }) => (
  <View style={styles.badge}>
    {icon && <CapturedPicture source={{ uri: icon }} resizeMode="contain" style={styles.title} />}
    {image && <CapturedPicture source={{ uri: image }} resizeMode="cover" style={styles.medal} />}
    <View style={styles.captions}>
      {connect.map((caption, index) => (
        <Text
          key={caption}
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.6}
          style={styles.caption}
        >
          {caption} <Text style={styles.score}>{score[index]}</Text>
        </Text>
      ))}
    </View>
  </View>
);

/** Whole points: the card's picture then ends where the card does. */
const CARD = { width: Math.round(getScaleWidth(300)), height: Math.round(getScaleWidth(520)) };
/**
 * Room set aside for the row of buttons. The styles here give the buttons no height, so this has
 * to match what `Button` draws.
 */
const BUTTON = getScaleWidth(52);
/**
 * Used for the logo's height and in `FOOT`, which keeps the sum true when it changes.
 */
const LOGO = getScaleWidth(28);
/**
 * Counted twice in `FOOT`, above the buttons and above the logo; it also parts the two buttons.
 */
const GAP = getScaleWidth(12);
/** What stands below the card. */
const FOOT = GAP + BUTTON + GAP + LOGO;

/**
 * The picture is absolute so that the badge lies over it, placed by its own margin. At scale 1 the
 * badge's fixed parts reach 92 + 48 + 10 + 232 + 12 = 394 of 520, which leaves 126 for captions,
 * five lines of 22.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center' },
  room: { alignItems: 'center', justifyContent: 'center' },
  frame: { ...CARD, borderRadius: getScaleWidth(14), overflow: 'hidden' },
  card: { ...CARD, alignItems: 'center', backgroundColor: '#102A43' },
  picture: { position: 'absolute', top: 0, left: 0, ...CARD },
  badge: { width: getScaleWidth(240), marginTop: getScaleWidth(92), alignItems: 'center' },
  title: { width: '100%', height: getScaleWidth(48) },
  medal: { width: '100%', height: getScaleWidth(232), marginTop: getScaleWidth(10) },
  captions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    marginTop: getScaleWidth(12),
  },
  caption: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(22), color: colors.white },
  score: { fontWeight: 'bold' },
  buttons: { flexDirection: 'row', gap: GAP, width: getScaleWidth(335), marginTop: GAP },
  button: {
    flex: 1,
    width: 'auto',
    marginLeft: 0,
  },
  outlined: { borderWidth: 1, borderColor: colors.dark, backgroundColor: colors.clear },
  buttonText: { fontSize: getScaleWidth(14), fontWeight: 'bold' },
  dark: { color: colors.dark },
  logo: { width: getScaleWidth(120), height: LOGO, marginTop: GAP },
});
