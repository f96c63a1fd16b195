import { FlashList as LibraryList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { useEffect, useRef } from 'react';
import { View, type LayoutChangeEvent, type ViewProps } from 'react-native';
import { logWarn } from '@/core/log';

/**
 * A row that a shorter list has just dropped still reports its size, for which the library has no place any more and
 * throws: on a phone that would end the app.
 */
function Cell({ onLayout, ...rest }: ViewProps) {
  const report = (event: LayoutChangeEvent) => {
    try {
      onLayout?.(event);
    } catch (error) {
      logWarn('[FlashList]', error);
    }
  };
  return <View {...rest} onLayout={report} />;
}

interface ListProps<T> extends FlashListProps<T> {
  /** What the rows were chosen by: another choice shows from its first row. */
  chosenBy?: unknown;
}

/** Draws only the rows on screen. */
export function FlashList<T>({ chosenBy, ...props }: ListProps<T>) {
  const list = useRef<FlashListRef<T>>(null);
  useEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [chosenBy]);
  return <LibraryList {...props} ref={list} CellRendererComponent={Cell} />;
}
