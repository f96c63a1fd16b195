/*
 * Lays a title bar over the scrolling page, driven by the page's own scroll offset. The bar and
 * its text fade in up to FULL_AT; past PINNED_FROM a second copy of the tabs, drawn by the
 * caller's renderTabs, appears beneath the title.
 */
import type { ReactNode } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FadingBar, usePassed } from '@/components/page/FadingBar';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/**
 * Also part of the page's panel height, so a change here moves the tabs along.
 */
export const TITLE_HEIGHT = getScaleWidth(44);
/** Scrolled further than this, the page has its tabs under the title. */
export const PINNED_FROM = getScaleWidth(298);

const FULL_AT = getScaleWidth(300);

interface TopTitleProps {
  offset: Animated.Value;
  renderTabs: () => ReactNode;
}

/** Comes over the top of the tab as its picture scrolls away. */
export function TopTitle({ offset, renderTabs }: TopTitleProps) {
  const { top } = useSafeAreaInsets();
  // The extra 0.1 holds the copy back while the offset rests at exactly PINNED_FROM, where the
  // list's own tabs just meet the title.
  const isPinned = usePassed(offset, PINNED_FROM + 0.1);
  // The text stays hidden up to 240 design units, jumps to 0.8 there and then rises evenly: 0.9 at
  // 270, 1 from 300 on. The step of 0.01 makes the jump, as the input range has to ascend.
  const opacity = offset.interpolate({
    inputRange: [FULL_AT * 0.8 - 0.01, FULL_AT * 0.8, FULL_AT],
    outputRange: [0, 0.8, 1],
    extrapolate: 'clamp',
  });
  return (
    <FadingBar offset={offset} fullAt={FULL_AT} style={{ paddingTop: top }}>
      <Animated.Text
        accessibilityRole="header"
        allowFontScaling={false}
        style={[styles.title, { opacity, pointerEvents: 'none' }]}
      >
        积分商城
      </Animated.Text>
      {isPinned && renderTabs()}
    </FadingBar>
  );
}

const styles = StyleSheet.create({
  title: {
    height: TITLE_HEIGHT,
    lineHeight: TITLE_HEIGHT,
    fontSize: getScaleWidth(18),
    fontWeight: 'bold',
    textAlign: 'center',
    color: colors.text,
  },
});
