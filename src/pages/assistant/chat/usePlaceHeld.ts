import type { RefObject } from 'react';
import type { ScrollView } from 'react-native';

/** Phones do this by themselves: `maintainVisibleContentPosition`. */
export const usePlaceHeld = (_list: RefObject<ScrollView | null>) => {};
