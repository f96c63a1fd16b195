/*
 * Pads its content by the status bar's height plus 36 scaled units; a style passed in is replaced,
 * not merged.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { getScaleWidth } from '@/core/scale';
import { useStatusBarHeight } from '@/core/statusBar';

/** A feed that begins below the floating tabs. */
export function FeedPage(props: ViewProps) {
  const top = useStatusBarHeight();
  return <View {...props} style={[styles.page, { paddingTop: top + getScaleWidth(36) }]} />;
}

const styles = StyleSheet.create({ page: { flex: 1 } });
