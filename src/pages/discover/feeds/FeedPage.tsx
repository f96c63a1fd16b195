import { StyleSheet, View, type ViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getScaleWidth } from '@/core/scale';
import { StatusBarHeight } from '@/core/statusBar';

/** A feed that begins below the floating tabs. */
export function FeedPage(props: ViewProps) {
  const { top } = useSafeAreaInsets();
  return (
    <View {...props} style={[styles.page, { paddingTop: (top || StatusBarHeight) + getScaleWidth(36) }]} />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
