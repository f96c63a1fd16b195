/**
 * Turns pinches, double taps, double clicks and control-wheel turns on a scrolling element into a
 * zoom from 1 to 5. Each gesture ends in `set`, which widens the content in percent and scrolls so
 * that the touched point stays in place. The handlers share the current zoom, the running pinch,
 * the pending tap and the tap before it. `onRest` is told the zoom once a gesture is over, and the
 * returned function removes the listeners.
 */
const LARGEST = 5;
const DOUBLE_TAP_MS = 300;
const DOUBLE_TAP = 2.5;
/** A finger that moved further than this has not tapped. */
const TAP_PX = 12;

interface Point {
  x: number;
  y: number;
}

/**
 * Two fingers on the same spot count as 1 pixel apart, so `move` never divides by 0.
 */
const between = ({ 0: one, 1: other }: TouchList): Point & { distance: number } => ({
  x: (one.clientX + other.clientX) / 2,
  y: (one.clientY + other.clientY) / 2,
  distance: Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY) || 1,
});

/**
 * Makes the content larger under two fingers, a double tap or click, or the wheel with the control key, around the point
 * that is touched. The content follows at once; `onRest` hears the size when the gesture has ended.
 */
export function watchZoom(scroller: HTMLElement, content: HTMLElement, onRest: (zoom: number) => void) {
  let zoom = 1;

  /** What lay under `from` then lies under `to`. */
  const set = (wanted: number, from: Point, to = from) => {
    const next = Math.min(LARGEST, Math.max(1, wanted));
    const { left, top } = scroller.getBoundingClientRect();
    // At zoom 1, unscrolled and with the scroller at the window's edge, a double tap at x 100
    // gives 100 * 2.5 / 1 - 100 = 150. This needs the old zoom, so it comes before `zoom` is
    // replaced.
    const x = ((scroller.scrollLeft + from.x - left) * next) / zoom - (to.x - left);
    const y = ((scroller.scrollTop + from.y - top) * next) / zoom - (to.y - top);
    zoom = next;
    // The width goes first: the browser limits scrolling to the content's present size.
    content.style.width = `${zoom * 100}%`;
    scroller.scrollTo(x, y);
  };

  const turn = (at: Point) => {
    set(zoom > 1 ? 1 : DOUBLE_TAP, at);
    onRest(zoom);
  };

  let pinch: ReturnType<typeof between> | undefined;
  let tap: (Point & { at: number; moved: boolean }) | undefined;
  let lastTap: (Point & { at: number }) | undefined;

  const start = ({ touches, timeStamp: at }: TouchEvent) => {
    pinch = touches.length === 2 ? between(touches) : undefined;
    const { clientX: x, clientY: y } = touches[0];
    tap = touches.length === 1 ? { x, y, at, moved: false } : undefined;
  };
  const move = (event: TouchEvent) => {
    const { clientX, clientY } = event.touches[0];
    if (tap && Math.hypot(clientX - tap.x, clientY - tap.y) > TAP_PX) tap.moved = true;
    if (!pinch || event.touches.length !== 2) return;
    event.preventDefault();
    const now = between(event.touches);
    set((zoom * now.distance) / pinch.distance, pinch, now);
    // Each move is measured from the one before: fingers going from 100 to 120 pixels apart
    // multiply the zoom by 1.2. At a limit, turning back therefore works at once.
    pinch = now;
  };
  const end = ({ touches, timeStamp: at }: TouchEvent) => {
    if (pinch && touches.length < 2) {
      pinch = undefined;
      onRest(zoom);
    }
    if (!tap || tap.moved || touches.length) return;
    const isDouble =
      lastTap && at - lastTap.at < DOUBLE_TAP_MS && Math.hypot(tap.x - lastTap.x, tap.y - lastTap.y) < 40;
    // Forgetting the pair keeps a quick third tap from turning the zoom again.
    lastTap = isDouble ? undefined : { ...tap, at };
    if (isDouble) turn(tap);
  };
  /** Browsers make clicks of taps too. */
  let isMouse = false;
  const point = ({ pointerType }: PointerEvent) => (isMouse = pointerType === 'mouse');
  const doubleClick = ({ clientX: x, clientY: y }: MouseEvent) => isMouse && turn({ x, y });
  let rest: ReturnType<typeof setTimeout>;
  const wheel = (event: WheelEvent) => {
    if (!event.ctrlKey) return;
    event.preventDefault();
    // A `deltaY` of -100 enlarges by about 1.65, and 100 undoes it unless a limit was hit.
    set(zoom * Math.exp(-event.deltaY / 200), { x: event.clientX, y: event.clientY });
    clearTimeout(rest);
    // A wheel has no end event, so 200 ms without a turn count as the end.
    rest = setTimeout(() => onRest(zoom), 200);
  };

  const stop = new AbortController();
  const { signal } = stop;
  scroller.addEventListener('touchstart', start, { signal, passive: true });
  scroller.addEventListener('touchmove', move, { signal, passive: false });
  scroller.addEventListener('touchend', end, { signal });
  scroller.addEventListener('touchcancel', end, { signal });
  scroller.addEventListener('pointerdown', point, { signal });
  scroller.addEventListener('dblclick', doubleClick, { signal });
  scroller.addEventListener('wheel', wheel, { signal, passive: false });
  return () => {
    clearTimeout(rest);
    stop.abort();
  };
}
