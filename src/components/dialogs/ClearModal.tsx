import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { Overlay } from './Overlay';

interface ClearModalProps {
  visible: boolean;
  title?: string;
  /** A text, or an element that is drawn as it is. */
  content?: ReactNode;
  /** Stands above `content`, and only with it. */
  contentImage?: ReactNode;
  confirmText?: string;
  cancelText?: string;
  cancelEnabled?: boolean;
  onConfirm?: () => void;
  onCancel?: () => void;
  /** Called by each way out: the parent hides the dialog here. */
  onClose?: () => void;
  /** In place of `onClose` when neither button was pressed but the mask or the back key. */
  onDismiss?: () => void;
}

export function ClearModal({
  visible,
  title,
  content,
  contentImage,
  confirmText = '确定',
  cancelText = '取消',
  cancelEnabled = true,
  onConfirm,
  onCancel,
  onClose,
  onDismiss = onClose,
}: ClearModalProps) {
  const cancel = () => {
    onCancel?.();
    onClose?.();
  };
  const confirm = () => {
    onClose?.();
    onConfirm?.();
  };
  const text = typeof content === 'string' ? <Text style={styles.content}>{content}</Text> : content;

  return (
    <Overlay
      name={title || (typeof content === 'string' ? content : confirmText)}
      visible={visible}
      onClose={onDismiss}
    >
      <View style={styles.card}>
        <View style={styles.head}>
          {!!title && <Text style={styles.title}>{title}</Text>}
          {!!content && (
            <View style={styles.block}>
              {contentImage}
              {text}
            </View>
          )}
        </View>
        <View style={styles.buttons}>
          {cancelEnabled && (
            <DialogButton text={cancelText} onPress={cancel} style={styles.cancel} color="#5B6A91" />
          )}
          <DialogButton text={confirmText} onPress={confirm} color={colors.blue} />
        </View>
      </View>
    </Overlay>
  );
}

interface DialogButtonProps {
  text: string;
  color: string;
  onPress: () => void;
  style?: object;
}

function DialogButton({ text, color, onPress, style }: DialogButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.button, style, pressed && styles.pressed]}
    >
      <Text style={[styles.buttonText, { color }]}>{text}</Text>
    </Pressable>
  );
}

const LINE = '#00000019';

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(295),
    borderRadius: getScaleWidth(11),
    backgroundColor: colors.white,
    overflow: 'hidden',
  },
  head: { minHeight: getScaleWidth(80), justifyContent: 'center' },
  title: {
    marginTop: getScaleWidth(16),
    marginHorizontal: getScaleWidth(20),
    fontSize: getScaleWidth(16),
    lineHeight: getScaleWidth(24),
    fontWeight: '700',
    textAlign: 'center',
    color: colors.text,
  },
  block: { marginTop: getScaleWidth(10), marginHorizontal: getScaleWidth(20) },
  content: {
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(25),
    fontWeight: '400',
    textAlign: 'center',
    color: colors.text,
  },
  buttons: {
    flexDirection: 'row',
    marginTop: getScaleWidth(16),
    borderTopWidth: 1,
    borderTopColor: LINE,
  },
  button: {
    flex: 1,
    justifyContent: 'center',
    paddingVertical: getScaleWidth(15),
    paddingHorizontal: getScaleWidth(8),
  },
  cancel: { borderRightWidth: 1, borderRightColor: LINE },
  pressed: { backgroundColor: colors.panel },
  buttonText: { fontSize: getScaleWidth(15), fontWeight: '500', textAlign: 'center' },
});
