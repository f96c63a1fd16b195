/*
 * Draws a white plus sign, 42 units square, from one filled path.
 */
import Svg, { Path } from 'react-native-svg';
import { colors } from '@/core/colors';

export function PlusIcon() {
  return (
    <Svg width={42} height={42} viewBox="0 0 24 24">
      <Path d="M11 5h2v6h6v2h-6v6h-2v-6H5v-2h6z" fill={colors.white} />
    </Svg>
  );
}
