import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTapShield } from '@/components/dialogs/TapShield';
import { Button } from '@/components/forms/Button';
import { DoneMark } from '@/components/forms/DoneMark';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { leaveScreen, type Leaving } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';

const READ_MS = 2000;

/** The key is given; the screen leaves by itself. */
export function Shared({ navigation }: { navigation: Leaving }) {
  useTapShield();
  useEffect(() => {
    const timer = setTimeout(() => leaveScreen(navigation), READ_MS);
    return () => clearTimeout(timer);
  }, [navigation]);

  return (
    <View style={styles.page}>
      <DoneMark />
      <Text style={styles.title}>分享成功</Text>
      <Text style={styles.text}>您的数字钥匙已成功分享！</Text>
      <Button text="返回" style={styles.button} onPress={() => leaveScreen(navigation)} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { height: '80%', alignItems: 'center', justifyContent: 'center' },
  title: {
    marginTop: getScaleWidth(12),
    fontSize: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  text: { marginTop: getScaleWidth(8), fontSize: getScaleWidth(14), color: colors.textSoft },
  button: { marginTop: getScaleWidth(40), marginLeft: 0 },
});
