import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/forms/Button';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { isAndroid } from '@/core/phone';
import { getScaleWidth } from '@/core/scale';
import { Overlay } from './Overlay';

interface DialogModalProps {
  visible: boolean;
  title: string;
  content: string;
  onModalClose?: () => void;
  onConfirm?: () => void;
  /** Offers both buttons on iOS too, where a notice ahead of a system question may not be declined. */
  configIos?: boolean;
  /** Nobody has just pressed for it: see `Overlay`. */
  givesWay?: boolean;
}

/** Says what a permission is for before the phone asks for it. */
export function DialogModal({
  visible,
  title,
  content,
  onModalClose,
  onConfirm,
  configIos,
  givesWay,
}: DialogModalProps) {
  const confirm = () => {
    onModalClose?.();
    onConfirm?.();
  };
  return (
    <Overlay name={title} visible={visible} onClose={onModalClose} align="flex-end" givesWay={givesWay}>
      <View style={styles.card}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.content}>{content}</Text>
        <View style={styles.buttons}>
          {isAndroid || configIos ? (
            <>
              <Button text="取消" light onPress={onModalClose} style={styles.button} />
              <Button text="好的" onPress={confirm} style={styles.button} />
            </>
          ) : (
            <Button text="继续" onPress={confirm} style={styles.button} />
          )}
        </View>
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  card: {
    width: getScaleWidth(330),
    marginBottom: getScaleWidth(30),
    padding: getScaleWidth(10),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.white,
  },
  title: {
    marginTop: getScaleWidth(10),
    fontSize: getScaleWidth(16),
    textAlign: 'center',
    color: colors.text,
  },
  content: {
    marginVertical: getScaleWidth(30),
    fontSize: getScaleWidth(14),
    lineHeight: getScaleWidth(21),
    textAlign: 'center',
    color: colors.text,
    opacity: 0.8,
  },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'space-evenly',
    marginBottom: getScaleWidth(16),
  },
  button: { width: getScaleWidth(126), height: getScaleWidth(46), marginLeft: 0 },
});
