import { Pressable, StyleSheet, View } from 'react-native';
import { toCodeLogin } from '@/account/carrierLogin';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { appNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';

/** The way round the carrier: the app's own row at the foot of the carrier's sign-in page. */
export default function OneClickLogin() {
  return (
    <View style={styles.row}>
      <Pressable
        accessibilityRole="link"
        hitSlop={10}
        onPress={() => toCodeLogin(appNavigation)}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <Text style={styles.text}>其他方式登录</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  text: { fontSize: getScaleWidth(14), color: colors.blue },
});
