import { Dimensions } from 'react-native';

/** Every size is given for a design 375 wide; the factor is taken once, so that no later turn of the phone moves a layout. */
const { width, height } = Dimensions.get('window');
const factor = Math.min(width, height) / 375 || 1;

export const getScaleWidth = (x: number) => x * factor;
export const getOffset = (x: number) => x / factor;
