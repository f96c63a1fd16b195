import { useNavigation } from '@react-navigation/native';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import IconX from '@tabler/icons-react-native/IconX';
import { Overlay } from '@/components/dialogs/Overlay';
import { IconButton } from '@/components/forms/IconButton';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import type { AppNavigation } from '@/core/navigation';
import { getScaleWidth } from '@/core/scale';
import { flexStyles } from '@/core/styles';
import { CODE_LENGTH, CodeBoxes } from './CodeBoxes';
import { useOpening } from './useOpening';

interface InputModalProps {
  visible: boolean;
  /** The user dismissed the sheet. */
  onModalClose?: () => void;
  /** All six digits are there. */
  onConfirm?: (code: string) => void;
  /** Called right after `onConfirm`, and when the user goes to reset a forgotten code. */
  onClose?: () => void;
}

const rows = [{ name: '控车码' }];

/** Asks for the control code of the current vehicle. */
export function InputModal({ visible, onModalClose, onConfirm, onClose }: InputModalProps) {
  const navigation = useNavigation<AppNavigation>();
  const { bottom } = useSafeAreaInsets();
  const opening = useOpening(visible);

  const dismiss = () => {
    Keyboard.dismiss();
    onModalClose?.();
  };
  const enter = ([code]: string[]) => {
    if (code.length < CODE_LENGTH) return;
    onConfirm?.(code);
    onClose?.();
    Keyboard.dismiss();
  };
  const reset = () => {
    navigation.navigate('ResetCtrlPassword');
    Keyboard.dismiss();
    onClose?.();
  };

  return (
    <Overlay name="请输入控车码" visible={visible} onClose={dismiss} align="flex-end" underKeyboard>
      <View style={[styles.sheet, { paddingBottom: bottom }]}>
        <View style={[flexStyles.__row_center_, styles.head]}>
          <Text style={styles.title}>请输入控车码</Text>
          <View style={styles.close}>
            <IconButton label="关闭" size={getScaleWidth(20)} onPress={dismiss}>
              <IconX size={getScaleWidth(20)} color="#74808A" />
            </IconButton>
          </View>
        </View>
        <CodeBoxes key={opening} rows={rows} onChange={enter} boxStyle={styles.box} gap={getScaleWidth(12)} />
        <Pressable
          accessibilityRole="button"
          onPress={reset}
          style={({ pressed }) => [styles.forgotten, pressed && styles.pressed]}
        >
          <Text style={styles.link}>忘记控车码</Text>
        </Pressable>
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  sheet: {
    alignSelf: 'stretch',
    height: getScaleWidth(500),
    flexShrink: 1,
    borderTopLeftRadius: getScaleWidth(42),
    borderTopRightRadius: getScaleWidth(42),
    backgroundColor: colors.white,
  },
  head: { height: getScaleWidth(64), marginBottom: getScaleWidth(16) },
  title: {
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(22),
    fontWeight: 'bold',
    color: colors.text,
  },
  close: { position: 'absolute', right: getScaleWidth(24) },
  box: {
    width: getScaleWidth(36),
    height: getScaleWidth(36),
    borderBottomWidth: 2,
    borderBottomColor: colors.line,
  },
  forgotten: {
    alignSelf: 'flex-end',
    minHeight: 44,
    justifyContent: 'center',
    marginTop: getScaleWidth(6),
    paddingHorizontal: getScaleWidth(49),
  },
  pressed: { opacity: 0.6 },
  link: { fontSize: getScaleWidth(12), color: colors.blue },
});
