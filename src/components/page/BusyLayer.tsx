import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { colors } from '@/core/colors';

/** Darkens what it stands in, and takes its touches, while something runs. */
export const BusyLayer = () => (
  <View style={styles.layer}>
    <ActivityIndicator accessibilityLabel="加载中" size="large" color={colors.white} />
  </View>
);

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#00000080',
  },
});
