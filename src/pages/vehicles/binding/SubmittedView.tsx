import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/forms/Button';
import { DoneMark } from '@/components/forms/DoneMark';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

export const SubmittedView = ({ onBack }: { onBack: () => void }) => (
  <View style={styles.page}>
    <DoneMark />
    <Text style={styles.title}>提交成功</Text>
    <Text style={styles.text}>您的绑定申请已提交，请耐心等待审核</Text>
    <Button text="返回" onPress={onBack} style={styles.button} />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', paddingTop: getScaleWidth(60) },
  title: {
    marginTop: getScaleWidth(16),
    fontSize: getScaleWidth(20),
    fontWeight: 'bold',
    color: colors.text,
  },
  text: {
    marginTop: getScaleWidth(10),
    fontSize: getScaleWidth(14),
    color: colors.textSoft,
  },
  button: { marginTop: getScaleWidth(48), marginLeft: 0 },
});
