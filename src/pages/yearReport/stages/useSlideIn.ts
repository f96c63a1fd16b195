import { getScaleWidth } from '@/core/scale';
import { useEntrance } from '../useEntrance';

const FROM = getScaleWidth(48);
const SLIDE_MS = 420;

/** Each stage of a report comes in from the right, once it is open. */
export function useSlideIn(isOpen = true) {
  const shown = useEntrance(isOpen, SLIDE_MS);
  const translateX = shown.interpolate({ inputRange: [0, 1], outputRange: [FROM, 0] });
  return { opacity: shown, transform: [{ translateX }] };
}
