/*
 * Draws a medal with two ribbons and the rank's number on its face, in the metal that belongs to
 * that rank.
 */
import Svg, { Circle, Path, Text as SvgText } from 'react-native-svg';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';

const metals = [
  { face: '#FFC53D', rim: '#F5A400', number: '#8A5300' },
  { face: '#D5DCE8', rim: '#A9B4C6', number: '#4C586C' },
  { face: '#F0B58A', rim: '#D08A57', number: '#7A431A' },
];

/** Gold, silver and bronze for the first three. */
export function Medal({ rank }: { rank: number }) {
  // Rank counts from 1 to 3; beyond that there is no metal to take apart and rendering throws, so
  // callers must check first.
  const { face, rim, number } = metals[rank - 1];
  return (
    <Svg width={getScaleWidth(24)} height={getScaleWidth(28)} viewBox="0 0 24 28">
      <Path d="M5 1h6l3 9H9z" fill={colors.blue} />
      <Path d="M19 1h-6l-3 9h5z" fill="#6C9BFF" />
      <Circle cx={12} cy={17.5} r={9} fill={face} stroke={rim} strokeWidth={1.6} />
      <SvgText x={12} y={21.4} fontSize={11} fontWeight="bold" textAnchor="middle" fill={number}>
        {rank}
      </SvgText>
    </Svg>
  );
}
