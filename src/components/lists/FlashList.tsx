import { FlashList as LibraryList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { Platform, View, type LayoutChangeEvent, type ViewProps } from 'react-native';
import { useIsInFront } from '@/core/inFront';
import { logWarn } from '@/core/log';
import { isYounger } from '@/core/time';
import { useRowsInPlace } from './useRowsInPlace';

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

/** What the library needs to learn of a jump: until then it judges by where the list stood before. */
const JUMP_MS = 150;

const KEEP_OFFSET = { disabled: true };

/** As the library judges it, from where the list stands now. */
function isNearEnd<T>(list: FlashListRef<T>, threshold?: number | null) {
  const { height } = list.getWindowSize();
  const seen = list.getAbsoluteLastScrollOffset() + height;
  return seen + height * (threshold ?? 0.5) >= list.getChildContainerDimensions().height;
}

/** Draws only the rows on screen. */
export function FlashList<T>({ chosenBy, onEndReached, ...props }: ListProps<T>) {
  const list = useRef<FlashListRef<T>>(null);
  const shown = useRef({ chosenBy, since: 0 });
  useLayoutEffect(() => {
    if (shown.current.chosenBy === chosenBy) return;
    shown.current = { chosenBy, since: Date.now() };
    list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [chosenBy]);

  useRowsInPlace(props.data, {
    keyOf: props.keyExtractor,
    chosenBy,
    inView: () => list.current?.computeVisibleIndices?.(),
  });

  const { onEndReachedThreshold } = props;
  const lookForEnd = () => {
    if (list.current && isNearEnd(list.current, onEndReachedThreshold)) onEndReached?.();
  };
  const lookAgain = useEffectEvent(lookForEnd);
  const isInFront = useIsInFront();
  const wasUnseen = useRef(false);
  useEffect(() => {
    if (!isInFront || !wasUnseen.current) return;
    wasUnseen.current = false;
    // After the screen's own reload at the return, which would give way to a next page.
    const timer = setTimeout(() => lookAgain());
    return () => clearTimeout(timer);
  }, [isInFront]);

  const endReached = () => {
    // A covered list rests: its next page waits for the user's return.
    if (!isInFront) wasUnseen.current = true;
    else if (!isYounger(shown.current.since, JUMP_MS)) onEndReached?.();
    else setTimeout(lookForEnd, JUMP_MS);
  };
  return (
    <LibraryList
      // Otherwise a row that comes to stand first, like the chosen vehicle's, opens scrolled out of view.
      maintainVisibleContentPosition={KEEP_OFFSET}
      {...props}
      // A browser takes the jump to what is being searched for a drag, which would end the typing.
      keyboardDismissMode={Platform.OS === 'web' ? 'none' : props.keyboardDismissMode}
      ref={list}
      onEndReached={onEndReached && endReached}
      CellRendererComponent={Cell}
    />
  );
}
