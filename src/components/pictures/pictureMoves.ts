/** How far a picture stands from the middle of the window, and how much it is enlarged. */
export interface Place {
  x: number;
  y: number;
  scale: number;
}

export interface Touch {
  pageX: number;
  pageY: number;
}

interface Size {
  width: number;
  height: number;
}

export const still: Place = { x: 0, y: 0, scale: 1 };

const LARGEST = 4;
/** A swipe this long (points), or this fast (points a millisecond), puts the picture away. */
const SWIPE = 90;
const SWIPE_SPEED = 0.9;

export const isSwipe = (distance: number, speed: number) =>
  Math.abs(distance) > SWIPE || Math.abs(speed) > SWIPE_SPEED;

const middleOf = (touches: Touch[]) => ({
  x: touches.reduce((sum, { pageX }) => sum + pageX, 0) / touches.length,
  y: touches.reduce((sum, { pageY }) => sum + pageY, 0) / touches.length,
});
const spanOf = ([first, second]: Touch[]) =>
  second ? Math.hypot(second.pageX - first.pageX, second.pageY - first.pageY) : 1;

/** Where the picture is after its fingers have moved: what lies between them stays there. */
export function moved(place: Place, before: Touch[], after: Touch[], { width, height }: Size): Place {
  if (!before.length || !after.length) return place;
  const scale = Math.min((place.scale * spanOf(after)) / (spanOf(before) || 1), LARGEST);
  const growth = scale / place.scale;
  const [from, to] = [middleOf(before), middleOf(after)];
  return {
    scale,
    x: to.x - width / 2 - (from.x - width / 2 - place.x) * growth,
    y: to.y - height / 2 - (from.y - height / 2 - place.y) * growth,
  };
}

/** Never smaller than the window, and no edge further in than the window's. */
export function settled({ x, y, scale }: Place, { width, height }: Size): Place {
  const size = Math.max(scale, 1);
  const within = (value: number, room: number) => Math.min(Math.max(value, -room), room) || 0;
  return { scale: size, x: within(x, (width * (size - 1)) / 2), y: within(y, (height * (size - 1)) / 2) };
}
