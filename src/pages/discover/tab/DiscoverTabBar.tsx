/*
 * Draws the tab labels and a scan button in a bar that reacts to scrolling. Over a banner, the
 * scroll offset drives both the fading ground and the colour of labels and icon; without one, a
 * constant offset and a fixed dark colour take its place. The status bar knows just light and
 * dark, and switches at its own threshold. The selection belongs to the parent: a press is
 * reported through `onSelect`, and a changed `selected` also triggers `resetUserInfo`.
 */
import { useNavigation } from '@react-navigation/native';
import IconScan from '@tabler/icons-react-native/IconScan';
import { useEffect, useRef } from 'react';
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import { useCameraNotice } from '@/components/dialogs/useCameraNotice';
import { IconButton } from '@/components/forms/IconButton';
import { useEarlyPress } from '@/components/forms/useEarlyPress';
import { FadingBar, usePassed } from '@/components/page/FadingBar';
import { useLightStatusBar } from '@/components/page/StatusBarComp';
import type { TabsProps } from '@/components/tabs/TabStrip';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { useStatusBarHeight } from '@/core/statusBar';
import { resetUserInfo } from '@/store/models/mineModel';

const DARK = '#212529';
/**
 * Where 300 scales to 300, the labels turn at 30, the status bar at 60, and the bar is full at
 * 300.
 */
const FULL_AT = getScaleWidth(300);
/** The labels turn dark first, then the status bar, and at last the ground is white. */
const LABELS_AT = FULL_AT * 0.1;
const STATUS_BAR_AT = FULL_AT * 0.2;

/** For pages without a banner: as if one had been scrolled away. */
const away = new Animated.Value(FULL_AT);

/**
 * Made once out here: a new component type on each render would mount the icon anew.
 */
const Icon = Animated.createAnimatedComponent(IconScan);

interface DiscoverTabBarProps extends TabsProps {
  /** How far the first feed is scrolled. */
  offset: Animated.Value;
  isOverBanner: boolean;
}

/** The feeds' tabs and the way to the scanner: light over the banner, dark on white when it is scrolled away. */
export function DiscoverTabBar({ titles, selected, onSelect, offset, isOverBanner }: DiscoverTabBarProps) {
  const top = useStatusBarHeight();
  const navigation = useNavigation<AppNavigation>();
  const camera = useCameraNotice('TipSaveCameraHome', () => navigation.navigate('ScreenScan'));
  // `usePassed` stands first because it is a hook: behind `isOverBanner &&` it would be skipped on
  // some renders, which React forbids.
  const isLight = !usePassed(offset, STATUS_BAR_AT) && isOverBanner;
  useLightStatusBar(isLight);

  // With Home, the vehicle tab has asked for it.
  const shown = useRef(selected);
  // The ref starts with the tab that is open at mounting, so the first run asks for nothing; only
  // a change of tab does.
  useEffect(() => {
    if (shown.current !== selected) void resetUserInfo();
    shown.current = selected;
  }, [selected]);

  // The first two stops lie 0.01 apart, so white jumps to a faint black instead of passing through
  // grey. From there the opacity grows: with stops at 30 and 300, an offset of 165 gives 0.1 + 0.9
  // * 0.5 = 0.55. Clamping keeps the labels white when the list is pulled below 0.
  const color = isOverBanner
    ? offset.interpolate({
        inputRange: [LABELS_AT - 0.01, LABELS_AT, FULL_AT],
        outputRange: ['rgba(255, 255, 255, 1)', 'rgba(0, 0, 0, 0.1)', 'rgba(0, 0, 0, 1)'],
        extrapolate: 'clamp',
      })
    : DARK;
  return (
    <>
      <FadingBar
        offset={isOverBanner ? offset : away}
        fullAt={FULL_AT}
        style={[styles.bar, { paddingTop: top }]}
      >
        <View style={styles.row}>
          <View style={styles.tabs} accessibilityRole="tablist">
            {titles.map((title, index) => (
              <Label
                key={title}
                title={title}
                isSelected={index === selected}
                color={color}
                onPress={() => index !== selected && onSelect(index)}
              />
            ))}
          </View>
          <IconButton label="扫一扫" size={getScaleWidth(20)} onPress={camera.open}>
            <Icon size={getScaleWidth(20)} strokeWidth={1.8} color={color} />
          </IconButton>
        </View>
      </FadingBar>
      {camera.notice}
    </>
  );
}

interface LabelProps {
  title: string;
  isSelected: boolean;
  color: string | Animated.AnimatedInterpolation<string>;
  onPress: () => void;
}

/**
 * The mark is laid out for unselected tabs too and just lacks its colour, so titles don't move up
 * or down when the selection changes. The colour may be an interpolation, which only animated
 * components accept.
 */
function Label({ title, isSelected, color, onPress }: LabelProps) {
  const press = useEarlyPress(onPress);
  return (
    <Pressable accessibilityRole="tab" aria-selected={isSelected} {...press} style={styles.tab}>
      <Animated.Text
        allowFontScaling={false}
        style={[styles.title, isSelected && styles.selected, { color }]}
        numberOfLines={1}
      >
        {title}
      </Animated.Text>
      <Animated.View style={[styles.mark, isSelected && { backgroundColor: color }]} />
    </Pressable>
  );
}

/**
 * `selected` leaves the line height of `title` in force, so the larger type doesn't make the line
 * taller.
 */
const styles = StyleSheet.create({
  bar: {
    borderBottomLeftRadius: getScaleWidth(32),
    borderBottomRightRadius: getScaleWidth(32),
    overflow: 'hidden',
  },
  row: {
    height: getScaleWidth(48),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: getScaleWidth(10),
    paddingRight: getScaleWidth(22),
  },
  tabs: { flexDirection: 'row' },
  tab: {
    minWidth: getScaleWidth(56),
    height: getScaleWidth(48),
    alignItems: 'center',
    justifyContent: 'center',
  },
  title: { fontSize: getScaleWidth(14), lineHeight: getScaleWidth(22) },
  selected: { fontSize: getScaleWidth(16), fontWeight: 'bold' },
  mark: {
    width: getScaleWidth(19),
    height: getScaleWidth(2),
    marginTop: getScaleWidth(3),
    borderRadius: getScaleWidth(1),
  },
});
