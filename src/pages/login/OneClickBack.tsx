import { Pressable, StyleSheet, View } from 'react-native';
import { closeCarrierPage } from '@/account/carrierLogin';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { isIos } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { StatusBarHeight } from '@/core/statusBar';

/** The app's own strip at the top of the carrier's sign-in page: the user goes on as a visitor. */
export default function OneClickBack() {
  return (
    <View style={styles.strip}>
      <Pressable
        accessibilityRole="button"
        hitSlop={10}
        onPress={closeCarrierPage}
        style={({ pressed }) => [styles.pill, pressed && styles.pressed]}
      >
        <Text style={styles.text}>游客进入</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { alignItems: 'flex-end' },
  pill: {
    width: getScaleWidth(80),
    height: getScaleWidth(28),
    marginTop: getScaleWidth(20) + (isIos ? StatusBarHeight : 0),
    marginRight: getScaleWidth(16),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: getScaleWidth(14),
    backgroundColor: colors.blue,
  },
  pressed: { opacity: 0.8 },
  text: { fontSize: getScaleWidth(14), color: colors.white },
});
