import { useImperativeHandle, useState, type Ref } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { TextInput } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { ConfirmCard } from '../ConfirmCard';

export interface CustomNumberHandle {
  showModal(visible: boolean, customNumbering?: string, vin?: string): void;
}

interface EditCustomNumberingProps {
  shareRef: Ref<CustomNumberHandle>;
  /** The editor stays open: its owner hides it. */
  onConfirm: (vin: string, customNumbering: string) => void;
}

/** Edits the number that a vehicle has within its fleet. */
export function EditCustomNumberingModel({ shareRef, onConfirm }: EditCustomNumberingProps) {
  const [visible, setVisible] = useState(false);
  const [vin, setVin] = useState('');
  const [text, setText] = useState('');

  useImperativeHandle(shareRef, () => ({
    showModal(isVisible, customNumbering = '', ofVin = '') {
      setVisible(isVisible);
      setText(customNumbering);
      setVin(ofVin);
    },
  }));

  const cancel = () => {
    Keyboard.dismiss();
    setVisible(false);
  };
  const confirm = () => {
    Keyboard.dismiss();
    onConfirm(vin, text);
  };

  return (
    <Overlay name="自编号设置" visible={visible} onClose={cancel} maskClosable={false}>
      <ConfirmCard title="自编号设置" onCancel={cancel} onConfirm={confirm}>
        <TextInput
          accessibilityLabel="自编号"
          autoFocus
          value={text}
          onChangeText={setText}
          maxLength={10}
          tooLong="自编号最多输入10个字符"
          placeholder="请输入自编号"
          placeholderTextColor={colors.textPlaceholder}
          returnKeyType="done"
          onSubmitEditing={confirm}
          style={styles.input}
        />
      </ConfirmCard>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  input: {
    height: getScaleWidth(46),
    margin: getScaleWidth(20),
    paddingHorizontal: getScaleWidth(12),
    borderRadius: getScaleWidth(8),
    backgroundColor: colors.panel,
    fontSize: getScaleWidth(15),
    color: colors.text,
  },
});
