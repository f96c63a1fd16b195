import { ChoiceSheet } from '@/components/dialogs/ChoiceSheet';

interface GenderModalProps {
  visible: boolean;
  onModalClose?: () => void;
  /** 1 "男", 0 "女". */
  onChange?: (sex: number) => void;
}

export function GenderModal({ visible, onModalClose = () => {}, onChange }: GenderModalProps) {
  const choice = (text: string, sex: number) => ({
    text,
    onPress: () => {
      onChange?.(sex);
      onModalClose();
    },
  });
  return (
    <ChoiceSheet
      name="选择性别"
      visible={visible}
      onClose={onModalClose}
      choices={[choice('男', 1), choice('女', 0)]}
      early
    />
  );
}
