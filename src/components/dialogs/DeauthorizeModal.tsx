import { ClearModal } from './ClearModal';

interface DeauthorizeModalProps {
  visible: boolean;
  /** What is taken back: a vehicle's binding or a user's authorisation. */
  question: '确定解除当前车辆绑定' | '确定解除当前用户授权';
  onModalClose?: () => void;
  onConfirm?: () => void;
}

/** Asks before a vehicle and its user part. */
export const DeauthorizeModal = ({ visible, question, onModalClose, onConfirm }: DeauthorizeModalProps) => (
  <ClearModal
    visible={visible}
    title={question}
    confirmText="确认"
    onClose={onModalClose}
    onConfirm={onConfirm}
  />
);
