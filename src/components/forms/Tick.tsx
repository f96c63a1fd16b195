import IconCircle from '@tabler/icons-react-native/IconCircle';
import IconCircleCheckFilled from '@tabler/icons-react-native/IconCircleCheckFilled';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

/** The mark of something chosen; what it stands in takes the press and says its state. */
export const Tick = ({ checked, size = getScaleWidth(22) }: { checked: boolean; size?: number }) =>
  checked ? (
    <IconCircleCheckFilled size={size} color={colors.blue} />
  ) : (
    <IconCircle size={size} strokeWidth={1.5} color={colors.textPlaceholder} />
  );
