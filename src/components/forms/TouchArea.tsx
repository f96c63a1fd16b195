import { Pressable, type PressableProps } from 'react-native';

/**
 * Takes a finger on all of a card or line, for which a button inside speaks: an iPhone's reader and a keyboard reach
 * no button inside another one.
 */
export const TouchArea = (props: PressableProps) => <Pressable {...props} accessible={false} tabIndex={-1} />;
