import IconChevronLeft from '@tabler/icons-react-native/IconChevronLeft';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, type Animated } from 'react-native';
import { BarButton } from '@/components/page/BarButton';
import { FadingBar, usePassed } from '@/components/page/FadingBar';
import { useLightStatusBar } from '@/components/page/StatusBarComp';
import { TopBar } from '@/components/page/TopBar';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';

const CLEAR_TO = getScaleWidth(80);
const WHITE_FROM = getScaleWidth(215);

interface ActivityTitleProps {
  /** How far the page under it is scrolled. */
  offset: Animated.Value;
  navigation: AppNavigation;
  /** Shown once the page has scrolled its picture away. */
  title: string;
  onShare?: () => void;
}

/** The title bar over an activity's picture: white signs on it, then dark ones on white. */
export function ActivityTitle({ offset, navigation, title, onShare }: ActivityTitleProps) {
  const isWhite = usePassed(offset, WHITE_FROM);
  useLightStatusBar(!isWhite);
  const color = isWhite ? colors.text : colors.white;
  return (
    <FadingBar offset={offset} clearTo={CLEAR_TO} whiteFrom={WHITE_FROM} fullAt={getScaleWidth(300)}>
      {!isWhite && (
        // White signs must be read on a light picture too.
        <LinearGradient colors={['#05161F73', '#05161F00']} style={styles.shade} pointerEvents="none" />
      )}
      <TopBar
        navigation={navigation}
        text={isWhite ? title : undefined}
        backIcon={
          <IconChevronLeft size={getScaleWidth(24)} strokeWidth={1.8} color={color} style={styles.arrow} />
        }
        right={onShare && <BarButton text="分享" color={color} onPress={onShare} />}
      />
    </FadingBar>
  );
}

const styles = StyleSheet.create({
  shade: { position: 'absolute', top: 0, left: 0, right: 0, height: '130%' },
  // The sign stands in the middle of its own room.
  arrow: { marginLeft: getScaleWidth(-7) },
});
