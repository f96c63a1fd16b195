import { FlashList as LibraryList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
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

/** How long a list that is back on screen may take to give its rows their heights again. */
const RETURN_MS = 300;

/**
 * Under another screen a browser gives the list no room: its rows measure nothing, and it would stand at its top again
 * when it comes back.
 */
function keepPlace() {
  let offset = 0;
  let state: 'seen' | 'hidden' | 'returning' = 'seen';
  return {
    note(place: number) {
      if (state === 'seen') offset = place;
    },
    forget: () => void (offset = 0),
    hear({ nativeEvent }: LayoutChangeEvent) {
      if (!nativeEvent.layout.height) state = 'hidden';
      else if (state === 'hidden') {
        // At its top it has no place to lose, and may be moved at once.
        state = offset ? 'returning' : 'seen';
        setTimeout(() => state === 'returning' && (state = 'seen'), RETURN_MS);
      }
    },
    /** Where the list belongs, as long as it may have lost its place. */
    lost: () => (state === 'returning' ? offset : undefined),
  };
}

/** As the library judges it, from where the list stands now. */
function isNearEnd<T>(list: FlashListRef<T>, threshold?: number | null) {
  const { height } = list.getWindowSize();
  const seen = list.getAbsoluteLastScrollOffset() + height;
  return seen + height * (threshold ?? 0.5) >= list.getChildContainerDimensions().height;
}

/** Draws only the rows on screen. */
export function FlashList<T>({ chosenBy, onEndReached, onScroll, ...props }: ListProps<T>) {
  const list = useRef<FlashListRef<T>>(null);
  const [place] = useState(keepPlace);
  const shown = useRef({ chosenBy, since: 0 });
  useLayoutEffect(() => {
    if (shown.current.chosenBy === chosenBy) return;
    shown.current = { chosenBy, since: Date.now() };
    place.forget();
    list.current?.scrollToOffset({ offset: 0, animated: false });
  }, [chosenBy, place]);

  useRowsInPlace(props.data, {
    keyOf: props.keyExtractor,
    chosenBy,
    inView: () => list.current?.computeVisibleIndices?.(),
  });

  const restore = () => {
    const offset = place.lost();
    if (offset !== undefined) list.current?.scrollToOffset({ offset, animated: false });
  };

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
    const timer = setTimeout(() => lookAgain(), RETURN_MS);
    return () => clearTimeout(timer);
  }, [isInFront]);

  const endReached = () => {
    // Under another screen a list without room is all end, and would load page after page.
    if (!isInFront) wasUnseen.current = true;
    else if (!isYounger(shown.current.since, JUMP_MS)) onEndReached?.();
    else setTimeout(lookForEnd, JUMP_MS);
  };
  return (
    <LibraryList
      // Otherwise a row that comes to stand first, like the chosen vehicle's, opens scrolled out of view.
      maintainVisibleContentPosition={KEEP_OFFSET}
      onLayout={(event) => {
        place.hear(event);
        restore();
      }}
      onCommitLayoutEffect={restore}
      {...props}
      // A browser takes the jump to what is being searched for a drag, which would end the typing.
      keyboardDismissMode={Platform.OS === 'web' ? 'none' : props.keyboardDismissMode}
      onScroll={(event) => {
        const { contentOffset, layoutMeasurement } = event.nativeEvent;
        // A browser tells of the jump to the top before it tells that the list has lost its room.
        if (layoutMeasurement?.height !== 0) place.note(contentOffset?.y ?? 0);
        onScroll?.(event);
      }}
      ref={list}
      onEndReached={onEndReached && endReached}
      CellRendererComponent={Cell}
    />
  );
}
