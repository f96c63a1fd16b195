export type FloatPosition = 'topLeft' | 'topRight' | 'bottomLeft' | 'bottomRight';
export type Side = 'left' | 'right';

export const MARGIN = 16;
export const MARGIN_TOP = 60;
export const MARGIN_BOTTOM = 46;

interface Measures {
  position: FloatPosition;
  window: { width: number; height: number };
  topInset: number;
  itemHeight: number;
  buttonWidth: number;
}

/** Where the button may rest, as offsets from the place that it is anchored to. */
interface FloatGeometry {
  anchorSide: Side;
  /** Left of this offset it belongs to the left edge. */
  middle: number;
  /** Flush with the edge. */
  dock: Record<Side, number>;
  /** A third of it behind the edge. */
  tuck: Record<Side, number>;
  minY: number;
  maxY: number;
}

export function floatGeometry({
  position,
  window,
  topInset,
  itemHeight,
  buttonWidth,
}: Measures): FloatGeometry {
  const anchorSide = position.endsWith('Right') ? 'right' : 'left';
  const room = window.width - buttonWidth;
  const dock = anchorSide === 'right' ? { left: -room, right: 0 } : { left: 0, right: room };
  const tuckDepth = buttonWidth / 3;
  const height = window.height - itemHeight - MARGIN_TOP - topInset;
  const atBottom = position.startsWith('bottom');
  return {
    anchorSide,
    middle: (window.width - itemHeight) / 2 - (anchorSide === 'right' ? room : MARGIN),
    dock,
    tuck: { left: dock.left - tuckDepth, right: dock.right + tuckDepth },
    minY: atBottom ? -height : itemHeight - MARGIN_TOP - topInset,
    maxY: atBottom ? 0 : height - MARGIN_BOTTOM,
  };
}

export function sideAt({ middle }: FloatGeometry, x: number): Side {
  'worklet';
  return x < middle ? 'left' : 'right';
}

/** The nearest height at which a finger still reaches it. */
export function withinReach({ minY, maxY }: Pick<FloatGeometry, 'minY' | 'maxY'>, y: number) {
  'worklet';
  return Math.min(maxY, Math.max(minY, y));
}
