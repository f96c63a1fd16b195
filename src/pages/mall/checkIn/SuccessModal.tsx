import { Image, StyleSheet, View } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { formatCredits } from '../formatCredits';
import { streakText } from './checkInRules';

interface SuccessModalProps {
  visible: boolean;
  points?: number;
  /** Days in a row, today's included. */
  days: number;
  onClose: () => void;
}

/** What today's check-in has earned. */
export const SuccessModal = ({ visible, points, days, onClose }: SuccessModalProps) => (
  <Overlay name="签到成功" visible={visible} onClose={onClose} maskClosable={false}>
    <View style={styles.card}>
      <Image source={require('@/assets/images/mall/icon_libao.png')} style={styles.gift} />
      <Image source={require('@/assets/images/mall/bg_title.png')} style={styles.title} />
      <Text style={styles.success}>签到成功</Text>
      <Text style={styles.points}>
        {points ? formatCredits(points) : '+0'} <Text style={styles.unit}>积分</Text>
      </Text>
      <Text style={styles.streak}>{streakText(days)}</Text>
      <Button text="知道了" onPress={onClose} style={styles.button} />
    </View>
  </Overlay>
);

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(290),
    alignItems: 'center',
    marginTop: getScaleWidth(60),
    paddingHorizontal: getScaleWidth(20),
    paddingBottom: getScaleWidth(22),
    borderRadius: getScaleWidth(18),
    backgroundColor: colors.white,
  },
  gift: { width: getScaleWidth(150), height: getScaleWidth(124), marginTop: getScaleWidth(-62) },
  title: { width: getScaleWidth(170), height: getScaleWidth(30), marginTop: getScaleWidth(10) },
  success: {
    marginTop: getScaleWidth(8),
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(22),
    fontWeight: 'bold',
    color: colors.text,
  },
  points: {
    marginTop: getScaleWidth(8),
    fontFamily: 'D-DIN-PRO-Bold',
    fontSize: getScaleWidth(34),
    lineHeight: getScaleWidth(42),
    color: '#FF7A00',
  },
  unit: { fontSize: getScaleWidth(14) },
  streak: {
    marginTop: getScaleWidth(4),
    fontSize: getScaleWidth(12),
    lineHeight: getScaleWidth(18),
    textAlign: 'center',
    color: colors.textFaint,
  },
  button: {
    width: getScaleWidth(200),
    height: getScaleWidth(44),
    marginTop: getScaleWidth(18),
    marginLeft: 0,
    borderRadius: getScaleWidth(22),
  },
});
