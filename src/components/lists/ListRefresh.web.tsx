import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTapShield } from '@/components/dialogs/TapShield';
import { Text } from '@/components/Text';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import type { ListRefreshProps } from './ListRefresh';

const TRIGGER = getScaleWidth(56);
const MAIN = colors.text;
/** Less is a press by an unsteady hand. */
const SLACK = 4;

/** A browser's lists have no pull to refresh of their own: this one follows a finger or the mouse. */
export function ListRefresh({
  refreshing,
  onRefresh,
  enabled = true,
  progressViewOffset = 0,
  floats = false,
  style,
  children,
}: ListRefreshProps) {
  // The list moves down for it, and up again.
  useTapShield(refreshing && !floats);
  const area = useRef<View>(null);
  const [pull, setPull] = useState(0);
  const release = useEffectEvent((distance: number) => {
    setPull(0);
    if (distance >= TRIGGER && !refreshing) onRefresh?.();
  });

  useEffect(() => {
    const element = area.current as unknown as HTMLElement;
    if (!enabled) return;
    return followPull(element, setPull, (distance) => release(distance));
  }, [enabled]);

  const shift = refreshing ? TRIGGER : pull;
  const ink = floats ? colors.white : MAIN;
  const indicator = shift > 0 && (
    <View
      style={[
        styles.indicator,
        { top: progressViewOffset, height: shift },
        floats && [
          styles.floating,
          { top: progressViewOffset || TRIGGER, opacity: Math.min(1, shift / TRIGGER) },
        ],
      ]}
      aria-live="polite"
    >
      {refreshing && <ActivityIndicator color={ink} />}
      <Text style={[styles.title, { color: ink }]}>{refreshing ? '刷新中' : '下拉刷新'}</Text>
    </View>
  );
  return (
    <View ref={area} style={[style, styles.area]}>
      {!floats && indicator}
      <View style={[styles.list, shift > 0 && !floats && { transform: [{ translateY: shift }] }]}>
        {children}
      </View>
      {floats && indicator}
    </View>
  );
}

const isAtTop = (from: EventTarget | null, area: HTMLElement) => {
  for (let node = from as HTMLElement | null; node && node !== area; node = node.parentElement) {
    if (node.scrollTop > 0) return false;
  }
  return true;
};

/** Reports how far the content is pulled down from its top, at half the finger's way. */
function followPull(
  area: HTMLElement,
  onPull: (distance: number) => void,
  onRelease: (distance: number) => void,
) {
  let from: { clientX: number; clientY: number } | undefined;
  let distance = 0;
  const placeOf = (event: MouseEvent | TouchEvent) => ('touches' in event ? event.touches[0] : event);

  const start = (event: MouseEvent | TouchEvent) => {
    from = isAtTop(event.target, area) ? placeOf(event) : undefined;
    distance = 0;
  };
  const move = (event: MouseEvent | TouchEvent) => {
    if (!from) return;
    const { clientX, clientY } = placeOf(event) ?? from;
    const [across, down] = [Math.abs(clientX - from.clientX), clientY - from.clientY];
    // A swipe to the side belongs to what lies inside.
    if (!distance && across > Math.abs(down)) {
      if (across > SLACK) from = undefined;
      return;
    }
    distance = Math.max(0, down / 2);
    if (distance > 0 && event.cancelable) event.preventDefault();
    onPull(distance);
  };
  const end = () => {
    if (from) onRelease(distance);
    from = undefined;
  };

  const stop = new AbortController();
  const { signal } = stop;
  // A mouse that lets go after a pull would press what lies under it.
  area.addEventListener('click', (event) => distance > SLACK && event.stopPropagation(), {
    signal,
    capture: true,
  });
  // The mouse would carry a picture away instead, and report nothing more.
  area.addEventListener('dragstart', (event) => event.preventDefault(), { signal });
  for (const name of ['touchstart', 'mousedown'] as const) area.addEventListener(name, start, { signal });
  for (const name of ['touchmove', 'mousemove'] as const) {
    area.addEventListener(name, move, { signal, passive: false });
  }
  for (const name of ['touchend', 'touchcancel', 'mouseup'] as const) {
    window.addEventListener(name, end, { signal });
  }
  return () => stop.abort();
}

const styles = StyleSheet.create({
  // A mouse would mark the text instead.
  area: { overflow: 'hidden', userSelect: 'none' },
  list: { flex: 1 },
  indicator: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: getScaleWidth(8),
  },
  floating: {
    left: 'auto',
    right: 'auto',
    height: getScaleWidth(36),
    alignSelf: 'center',
    paddingHorizontal: getScaleWidth(16),
    borderRadius: getScaleWidth(18),
    backgroundColor: MAIN,
  },
  title: { fontSize: getScaleWidth(12) },
});
