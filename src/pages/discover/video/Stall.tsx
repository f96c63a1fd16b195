import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** Stands in the middle of a video that waits for the network. */
export const Stall = () => (
  <View style={disc} pointerEvents="none">
    <ActivityIndicator color={colors.white} accessibilityLabel="视频加载中" />
  </View>
);

/** What stands in the middle of a video. */
export const { disc } = StyleSheet.create({
  disc: {
    width: getScaleWidth(56),
    height: getScaleWidth(56),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(28),
    backgroundColor: '#0006',
  },
});
