import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { getScaleWidth } from '@/core/scale';

/** Wheels side by side. */
export const Wheels = ({ children }: { children: ReactNode }) => (
  <View style={styles.wheels}>{children}</View>
);

const styles = StyleSheet.create({
  wheels: { flexDirection: 'row', marginTop: getScaleWidth(8), paddingHorizontal: getScaleWidth(16) },
});
