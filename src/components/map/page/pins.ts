/*
 * Turns the rows of the pins layer into image buttons that stand on their points by the bottom
 * edge. The returned function hands the newest rows to keepDrawn, and a press on a stop goes out
 * through `tell` with the pin's id.
 */
import { button, keepDrawn, order, picture, type PageTools } from './markers';
import type { Layers } from './messages';
import { pinPictures } from './pictures';

type Pin = Layers['pins'][number];

/** Ends and stops of a track, standing on their points. */
export function createPins({ map, scale, createMarker, tell }: PageTools) {
  const keep = keepDrawn(map, {
    // The kind belongs to the key, so 'parking 7' and 'charging 7' are two pins. It also lets
    // `draw` fix size and label once, as a pin's kind can't change.
    key: ([id, kind]: Pin) => `${kind} ${id}`,
    place: ([, , longitude, latitude]) => [longitude, latitude],
    draw([id, kind]) {
      const { source, highlighted = source, width, height, label } = pinPictures[kind];
      const image = picture();
      image.style.width = `${width * scale}px`;
      image.style.height = `${height * scale}px`;
      const root = button('pin', [image], () => tell({ kind: 'press', layer: 'pins', id }));
      root.ariaLabel = label;
      const isEnd = kind === 'start' || kind === 'end';
      // There is nothing more to tell of an end.
      root.disabled = isEnd;
      return {
        markers: [createMarker({ element: root, anchor: 'bottom' })],
        update([, , , , isHighlighted]) {
          image.src = isHighlighted ? highlighted : source;
          root.style.zIndex = String(isHighlighted ? order.highlighted : isEnd ? order.end : order.stop);
        },
      };
    },
  });
  return (pins: Layers['pins'] | null) => keep(pins ?? []);
}
