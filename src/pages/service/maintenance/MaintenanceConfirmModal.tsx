import { ClearModal } from '@/components/dialogs/ClearModal';

interface MaintenanceConfirmModalProps {
  visible: boolean;
  content?: string;
  confirmText?: string;
  onConfirm?: () => void;
  onClose?: () => void;
}

/** Asks before something is done for an order; by default, whether to bind a vehicle first. */
export const MaintenanceConfirmModal = ({
  content = '您还未绑定车辆，是否立即去绑定车辆？',
  confirmText = '去绑定',
  ...rest
}: MaintenanceConfirmModalProps) => <ClearModal content={content} confirmText={confirmText} {...rest} />;
