import IconInfoCircle from '@tabler/icons-react-native/IconInfoCircle';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { BindingIdentity } from './bindingRules';

interface RuleModalProps {
  open: boolean;
  /** Closed without a choice. */
  onClose: () => void;
  onConfirm: (identity: BindingIdentity) => void;
}

export const identityNames: Record<BindingIdentity, string> = { admin: '我是管理员', driver: '我是司机' };

const choices = [
  { identity: 'admin', picture: require('@/assets/images/vehicles/identity_admin.png') },
  { identity: 'driver', picture: require('@/assets/images/vehicles/identity_driver.png') },
] as const;

/** Asks what the user is to the vehicle. */
export const RuleModal = ({ open, onClose, onConfirm }: RuleModalProps) => (
  <Overlay name="身份确认" visible={open} onClose={onClose}>
    <View style={styles.card}>
      <View style={styles.head}>
        <Text style={styles.title} accessibilityRole="header">
          身份确认
        </Text>
        <IconButton label="关闭" size={getScaleWidth(24)} onPress={onClose} style={styles.close}>
          <Image source={require('@/assets/images/fleet/icon_close.png')} style={styles.cross} />
        </IconButton>
      </View>
      <View style={styles.choices}>
        {choices.map(({ identity, picture }) => (
          <Pressable
            key={identity}
            accessibilityRole="button"
            onPress={() => onConfirm(identity)}
            style={({ pressed }) => [styles.choice, pressed && styles.pressed]}
          >
            <Image source={picture} style={styles.picture} />
            <Text style={styles.name}>{identityNames[identity]}</Text>
          </Pressable>
        ))}
      </View>
      <View style={styles.note}>
        <IconInfoCircle size={getScaleWidth(16)} strokeWidth={1.6} color={GREY} />
        <Text style={styles.noteText}>
          注：管理员认证需后台审核，提交所需资料后，我们将在1个工作日内进行审核，司机认证需提交相关资料，系统将自动审核认证成功后，司机将受企业管理员的管理
        </Text>
      </View>
    </View>
  </Overlay>
);

const GREY = colors.textSoft;

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(319),
    paddingVertical: getScaleWidth(20),
    paddingHorizontal: getScaleWidth(16),
    borderRadius: getScaleWidth(16),
    backgroundColor: colors.white,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  title: { fontSize: getScaleWidth(18), fontWeight: 'bold', color: colors.text },
  close: { position: 'absolute', right: 0 },
  cross: { width: getScaleWidth(16), height: getScaleWidth(16) },
  choices: { flexDirection: 'row', gap: getScaleWidth(12), marginVertical: getScaleWidth(20) },
  choice: {
    flex: 1,
    alignItems: 'center',
    gap: getScaleWidth(12),
    paddingVertical: getScaleWidth(18),
    borderRadius: getScaleWidth(12),
    backgroundColor: colors.panel,
  },
  pressed: { backgroundColor: colors.blueTint },
  picture: { width: getScaleWidth(64), height: getScaleWidth(64) },
  name: { fontSize: getScaleWidth(15), fontWeight: '500', color: colors.text },
  note: { flexDirection: 'row', gap: getScaleWidth(6) },
  noteText: { flex: 1, fontSize: getScaleWidth(12), lineHeight: getScaleWidth(18), color: GREY },
});
