import { ActivityIndicator, Image, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { colorStyles, flexStyles } from '@/core/styles';

interface LoadingPageProps {
  /** Draws the start picture behind it. */
  background?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function LoadingPage({ background, style }: LoadingPageProps) {
  return (
    <View style={[flexStyles.__column_center_, styles.page, style]} accessibilityLiveRegion="polite">
      {background && (
        <Image source={require('@/assets/images/splash.png')} style={styles.splash} resizeMode="stretch" />
      )}
      <View style={[flexStyles.__column_center_, styles.box]}>
        <ActivityIndicator size="large" color={colors.white} style={styles.spinner} />
        <Text style={colorStyles.__color_white_}>加载中</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { width: '100%', height: '100%' },
  splash: { ...StyleSheet.absoluteFill, width: '100%', height: '100%' },
  box: {
    width: 100,
    height: 100,
    borderRadius: 10,
    backgroundColor: colors.text,
  },
  spinner: { width: 50, height: 50 },
});
