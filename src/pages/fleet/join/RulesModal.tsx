import IconUser from '@tabler/icons-react-native/IconUser';
import { Pressable, StyleSheet, View } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { Button } from '@/components/forms/Button';
import { Tick } from '@/components/forms/Tick';
import { useAtOpening } from '@/components/pickers/useAtOpening';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { DRIVER, RuleStyle, type AppIdentity } from '@/core/flags';
import { getScaleWidth } from '@/core/scale';
import { useModel } from '@/store/createModel';
import { mineModel } from '@/store/models/mineModel';

interface RulesModalProps {
  open: boolean;
  title: string;
  note?: string;
  /** The role that is marked at first. */
  appIdentity?: AppIdentity;
  /** Without it only a touch outside leaves without a choice. */
  canCancel?: boolean;
  onClose: () => void;
  onResult: (role: AppIdentity) => void;
}

/** The roles that somebody may grant: none above his own, and none while his own is unknown. */
export const grantable = (own: AppIdentity | undefined) =>
  ([1, 2, 3] as const).filter((role) => role <= (own ?? 0));

/** Chooses the role of another person. */
export function RulesModal({
  open,
  title,
  note,
  appIdentity = DRIVER,
  canCancel = false,
  onClose,
  onResult,
}: RulesModalProps) {
  const own = useModel(mineModel, ({ userInfo }) => userInfo.appIdentity);
  const [marked, setMarked] = useAtOpening<AppIdentity>(open, appIdentity);
  const offered = grantable(own);
  const confirm = () => {
    onClose();
    onResult(marked);
  };
  return (
    <Overlay name={title} visible={open} onClose={onClose}>
      <View style={styles.card}>
        <View style={styles.head}>
          <IconUser size={getScaleWidth(20)} strokeWidth={1.8} color={colors.text} />
          <Text style={styles.title} accessibilityRole="header">
            {title}
          </Text>
        </View>
        {!!note && <Text style={styles.note}>{note}</Text>}
        <View role="radiogroup">
          {offered.map((role, index) => (
            <Pressable
              key={role}
              role="radio"
              aria-checked={role === marked}
              accessibilityLabel={RuleStyle[role].label}
              onPress={() => setMarked(role)}
              style={({ pressed }) => [styles.row, index > 0 && styles.divided, pressed && styles.pressed]}
            >
              <Tick checked={role === marked} size={getScaleWidth(19)} />
              <Text style={styles.label}>{RuleStyle[role].label}</Text>
            </Pressable>
          ))}
        </View>
        <View style={styles.buttons}>
          {canCancel && <Button text="取消" light onPress={onClose} style={styles.button} />}
          <Button
            text="确认"
            disabled={!offered.some((role) => role === marked)}
            onPress={confirm}
            style={styles.button}
          />
        </View>
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '80%',
    padding: getScaleWidth(20),
    borderRadius: getScaleWidth(16),
    backgroundColor: colors.white,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: getScaleWidth(6) },
  title: { fontSize: getScaleWidth(18), fontWeight: '700', color: colors.text },
  note: {
    marginTop: getScaleWidth(16),
    marginBottom: getScaleWidth(4),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(21),
    color: colors.textSoft,
  },
  row: { height: getScaleWidth(50), flexDirection: 'row', alignItems: 'center', gap: getScaleWidth(10) },
  divided: { borderTopWidth: 1, borderTopColor: '#F7F8F9' },
  pressed: { opacity: 0.6 },
  label: { fontSize: getScaleWidth(14), color: colors.text },
  buttons: { flexDirection: 'row', gap: getScaleWidth(12), marginTop: getScaleWidth(16) },
  button: { flex: 1, width: 'auto', height: getScaleWidth(42), marginLeft: 0 },
});
