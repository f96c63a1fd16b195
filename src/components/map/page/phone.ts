/*
 * Draws the phone's position as one labelled marker on the map, by way of a list with one place or
 * none.
 */
import { element, keepDrawn, order, type PageTools } from './markers';
import type { Layers } from './messages';

/** The dot where the phone is. */
export function createPhone({ map, createMarker }: PageTools) {
  const keep = keepDrawn<Layers['phone']>(map, {
    key: () => 'phone',
    place: (place) => place,
    draw() {
      const dot = element('phone');
      dot.role = 'img';
      dot.ariaLabel = '我的位置';
      dot.style.zIndex = String(order.phone);
      return { markers: [createMarker({ element: dot })] };
    },
  });
  // Null becomes an empty list, which leaves no phone to draw.
  return (place: Layers['phone'] | null) => keep(place ? [place] : []);
}
