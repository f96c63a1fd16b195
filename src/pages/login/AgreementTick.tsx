import { StyleSheet } from 'react-native';
import { IconButton } from '@/components/forms/IconButton';
import { Tick } from '@/components/forms/Tick';
import { TouchArea } from '@/components/forms/TouchArea';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

interface AgreementTickProps {
  agreed: boolean;
  onToggle: () => void;
  onRead: (page: 'UserServiceAgreement' | 'PrivacyPolicyAgreement') => void;
}

const TICK = getScaleWidth(20);

/** The consent that each sign-in asks for. The whole row is the tick, but for the names of the documents. */
export function AgreementTick({ agreed, onToggle, onRead }: AgreementTickProps) {
  return (
    <TouchArea onPress={onToggle} style={styles.row}>
      <IconButton label="同意协议" role="checkbox" checked={agreed} size={TICK} onPress={onToggle}>
        <Tick checked={agreed} size={TICK} />
      </IconButton>
      <Text style={styles.text}>
        登录即同意
        <Text accessibilityRole="link" style={styles.link} onPress={() => onRead('UserServiceAgreement')}>
          《栎澄汽车用户协议》
        </Text>
        、
        <Text accessibilityRole="link" style={styles.link} onPress={() => onRead('PrivacyPolicyAgreement')}>
          《栎澄汽车隐私政策》
        </Text>
      </Text>
    </TouchArea>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: getScaleWidth(8), paddingVertical: getScaleWidth(8) },
  // As wide as sixteen characters: the second document's name then begins a line of its own.
  text: {
    width: getScaleWidth(16 * 13 + 4),
    fontSize: getScaleWidth(13),
    lineHeight: getScaleWidth(20),
    color: colors.textMuted,
  },
  link: { color: colors.blue },
});
