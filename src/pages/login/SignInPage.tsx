import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View, type LayoutChangeEvent, type StyleProp, type TextStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FormScroll } from '@/components/forms/FormScroll';
import { Page } from '@/components/page/Page';
import { TopBar } from '@/components/page/TopBar';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { keepToastsAbove } from '@/core/toast';

interface SignInPageProps {
  onBack: () => void;
  /** Stands across from the back arrow. */
  right?: ReactNode;
  title: string;
  titleStyle?: StyleProp<TextStyle>;
  subtitle?: string;
  /** The page's ground is the usual light grey, under white panels. */
  grey?: boolean;
  children: ReactNode;
  /** What the page leads to: at the foot, or on top of the keyboard while that is open. */
  footer?: ReactNode;
}

/** The page that everything around signing in is set on: a large title, fields, and the button by the thumb. */
export function SignInPage({
  onBack,
  right,
  title,
  titleStyle,
  subtitle,
  grey,
  children,
  footer,
}: SignInPageProps) {
  const { bottom } = useSafeAreaInsets();
  const [heights, setHeights] = useState({ room: Infinity, heading: 0, fields: 0, footer: 0 });
  const measure =
    (part: keyof typeof heights) =>
    ({ nativeEvent }: LayoutChangeEvent) => {
      const { height } = nativeEvent.layout;
      setHeights((known) => ({ ...known, [part]: height }));
    };
  useEffect(() => keepToastsAbove(heights.footer), [heights.footer]);
  /** Where the keyboard leaves little room, the title makes way for the fields. */
  const isCramped = heights.room < heights.heading + heights.fields;

  return (
    <Page style={!grey && styles.white}>
      <TopBar onPressBack={onBack} right={right} />
      <FormScroll
        onLayout={measure('room')}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
        footer={
          footer && (
            <View
              onLayout={measure('footer')}
              style={[styles.footer, { paddingBottom: Math.max(bottom, getScaleWidth(16)) }]}
            >
              {footer}
            </View>
          )
        }
      >
        {!isCramped && (
          <View onLayout={measure('heading')} style={styles.heading}>
            <Text style={[styles.title, titleStyle]} accessibilityRole="header">
              {title}
            </Text>
            {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
          </View>
        )}
        <View onLayout={measure('fields')}>{children}</View>
      </FormScroll>
    </Page>
  );
}

const styles = StyleSheet.create({
  white: { backgroundColor: colors.white },
  content: { paddingHorizontal: getScaleWidth(28) },
  heading: { paddingTop: getScaleWidth(20), paddingBottom: getScaleWidth(32) },
  title: {
    fontSize: getScaleWidth(35),
    lineHeight: getScaleWidth(46),
    fontWeight: '600',
    color: colors.text,
  },
  subtitle: {
    marginTop: getScaleWidth(6),
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(24),
    color: colors.textLabel,
  },
  footer: { paddingTop: getScaleWidth(10), paddingHorizontal: getScaleWidth(28) },
});
