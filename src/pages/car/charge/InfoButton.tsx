/*
 * A small icon button that carries no explanation of its own: what is explained, and where, is up
 * to `onPress`.
 */
import IconInfoCircle from '@tabler/icons-react-native/IconInfoCircle';
import { IconButton } from '@/components/forms/IconButton';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

export const InfoButton = ({ onPress }: { onPress: () => void }) => (
  <IconButton label="说明" size={getScaleWidth(16)} onPress={onPress}>
    <IconInfoCircle size={getScaleWidth(16)} strokeWidth={1.6} color={colors.textSoft} />
  </IconButton>
);
