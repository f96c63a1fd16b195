import { Dimensions } from 'react-native';

const { width, height } = Dimensions.get('window');
const side = Math.min(width, height);

/** Wider than any phone: a foldable that is open, or a tablet. */
const OPEN = 500;

/**
 * Every size is given for a design 375 wide; the factor is taken once, so that no later turn of the phone moves a layout.
 * What begins on an open foldable must still fit once it is folded.
 */
const factor = (side < OPEN && side / 375) || 1;

export const getScaleWidth = (x: number) => x * factor;
export const getOffset = (x: number) => x / factor;
