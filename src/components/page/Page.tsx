import { StyleSheet, View, type ViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { colors } from '@/core/colors';
import { isIos } from '@/core/phone';

/** A page whose first child is a `TopBar`, which keeps clear of the status bar by itself only on Android. */
export function Page({ style, ...rest }: ViewProps) {
  const { top } = useSafeAreaInsets();
  return <View {...rest} style={[styles.page, isIos && { paddingTop: top }, style]} />;
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: colors.page } });
