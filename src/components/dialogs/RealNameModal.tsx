import { useNavigation } from '@react-navigation/native';
import { ClearModal } from '@/components/dialogs/ClearModal';
import type { AppNavigation } from '@/core/navigation';

interface RealNameModalProps {
  visible: boolean;
  onClose: () => void;
}

/** Leads a user whose name nobody has checked to that check. */
export function RealNameModal({ visible, onClose }: RealNameModalProps) {
  const navigation = useNavigation<AppNavigation>();
  return (
    <ClearModal
      visible={visible}
      title="实名认证"
      content="实名认证后可以远控车辆，是否前往实名认证？"
      onClose={onClose}
      onConfirm={() => navigation.navigate('Authentication')}
    />
  );
}
