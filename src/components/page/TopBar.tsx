import { useRef, type ReactNode, type Ref } from 'react';
import {
  Image,
  Pressable,
  StyleSheet,
  View,
  type ImageSourcePropType,
  type LayoutChangeEvent,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { logError } from '@/core/log';
import { leaveScreen, type Leaving } from '@/core/navigation';
import { isIos } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { useStatusBarHeight } from '@/core/statusBar';
import { flexStyles } from '@/core/styles';

interface TopBarProps {
  ref?: Ref<View>;
  /** Goes back one screen on the arrow; without it only `onPressBack` runs. */
  navigation?: Leaving;
  text?: string;
  textColor?: string;
  textStyle?: StyleProp<TextStyle>;
  /** In place of the dark arrow. */
  backIcon?: ReactNode;
  icon?: ImageSourcePropType;
  iconRight?: ImageSourcePropType;
  /** What the right icon does, for screen readers and tests. */
  iconRightLabel?: string;
  onPressIconRight?: () => void;
  right?: ReactNode;
  topBarBackgroundColor?: string;
  contentStyle?: StyleProp<ViewStyle>;
  onLayout?: (event: LayoutChangeEvent) => void;
  /** Awaited before going back; when it fails, the screen stays. */
  onPressBack?: () => unknown;
}

export function TopBar({
  ref,
  navigation,
  text,
  textColor = '#333',
  textStyle,
  backIcon,
  icon,
  iconRight,
  iconRightLabel = '更多',
  onPressIconRight,
  right,
  topBarBackgroundColor = colors.clear,
  contentStyle,
  onLayout,
  onPressBack,
}: TopBarProps) {
  const top = useStatusBarHeight();
  const leaving = useRef(false);

  const goBack = async () => {
    if (leaving.current) return;
    leaving.current = true;
    try {
      await onPressBack?.();
      if (navigation) leaveScreen(navigation);
    } catch (error) {
      logError('[TopBar]', error);
    }
    leaving.current = false;
  };

  return (
    <View ref={ref} onLayout={onLayout}>
      <View style={{ height: isIos ? 0 : top, backgroundColor: topBarBackgroundColor }} />
      <View style={[flexStyles.__row_between_, styles.row, contentStyle]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="返回"
          onPress={goBack}
          style={({ pressed }) => [styles.back, pressed && styles.pressed]}
        >
          {backIcon ?? (
            <Image source={require('@/assets/images/back.png')} style={styles.arrow} resizeMode="contain" />
          )}
        </Pressable>
        <View style={[flexStyles.__row_center_, styles.centre]} pointerEvents="box-none">
          {icon && <Image source={icon} style={styles.icon} />}
          {!!text && (
            <Text
              style={[styles.title, { color: textColor }, textStyle]}
              numberOfLines={1}
              accessibilityRole="header"
            >
              {text}
            </Text>
          )}
          {iconRight && (
            <IconButton label={iconRightLabel} onPress={onPressIconRight} size={getScaleWidth(24)}>
              <Image source={iconRight} style={styles.iconRight} />
            </IconButton>
          )}
        </View>
        {right}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // What stands at the right ends where the page's content does.
  row: { height: getScaleWidth(50), alignItems: 'center', paddingRight: getScaleWidth(14) },
  back: {
    width: getScaleWidth(50),
    height: '100%',
    justifyContent: 'center',
    paddingLeft: getScaleWidth(18),
    zIndex: 1,
  },
  pressed: { opacity: 0.5 },
  arrow: { width: getScaleWidth(10), height: getScaleWidth(15) },
  centre: { ...StyleSheet.absoluteFill, paddingHorizontal: getScaleWidth(50) },
  icon: { width: getScaleWidth(40), height: getScaleWidth(40) },
  title: { flexShrink: 1, fontSize: getScaleWidth(18), fontWeight: 'bold' },
  iconRight: { width: getScaleWidth(16), height: getScaleWidth(16) },
});
