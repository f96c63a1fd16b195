import { ActivityIndicator, StyleSheet, View } from 'react-native';

/** Darkens what it stands in, and takes its touches, while something runs. */
export const BusyLayer = () => (
  <View style={styles.layer}>
    <ActivityIndicator size="large" color="#FFF" />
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
