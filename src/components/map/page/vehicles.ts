import { fromLibrary } from './camera';
import { groupVehicles, type Group } from './groups';
import { button, element, keepDrawn, order, picture, write, type Drawn, type PageTools } from './markers';
import type { Layers, VehicleRow } from './messages';
import { vehiclePictures } from './pictures';
import { boxInView, holds, type Box } from './view';

/** Between a vehicle's picture and the card above it, in design units. */
const GAP = 5;
/** Groups from here on get the larger pin. */
const MANY = 10;

const states = ['在线', '行驶', '停车'];

/** The card above a vehicle: speed, number and state. */
function createCard(onPress: () => void) {
  const speed = element('speed');
  const number = element('number');
  const state = element('state');
  const block = element('block', [speed, element('unit', 'km/h')]);
  const root = button('card', [block, element('info', [number, state])], onPress);
  return {
    root,
    update([speedText, numberText, status]: NonNullable<VehicleRow[5]>) {
      root.dataset.state = states[status] ? String(status) : 'offline';
      write(speed, speedText);
      write(number, numberText);
      write(state, states[status] ?? '离线');
      root.ariaLabel = `${numberText} ${state.textContent} ${speedText}km/h`;
    },
  };
}

/** The angle that shows a heading after the shorter turn: from 350 to 10 it goes on by 20 degrees. */
export const turnTo = (angle: number, heading: number) =>
  angle + ((((heading - angle) % 360) + 540) % 360) - 180;

export function createVehicles({ map, scale, createMarker, tell }: PageTools) {
  let shown: Layers['vehicles'] | null = null;
  let lookUp: ReturnType<typeof groupVehicles> | undefined;
  let drawn: { box: Box; level: number } | undefined;

  function drawVehicle([vin, , , firstHeading]: VehicleRow): Drawn<VehicleRow> {
    const press = () => tell({ kind: 'press', layer: 'vehicles', id: vin });
    const image = picture();
    const body = button('vehicle', [image], press);
    const card = createCard(press);
    // The picture lies on the map and turns with it; the card stands upright.
    const flat = createMarker({ element: body, rotationAlignment: 'map', pitchAlignment: 'map' });
    const upright = createMarker({ element: card.root, anchor: 'bottom' });
    let angle = firstHeading;
    return {
      markers: [flat, upright],
      update([, , , heading, icon, label]) {
        const { source, size } = vehiclePictures[icon];
        const lift = vin === shown?.selected ? order.selected - order.vehicle : 0;
        if (image.src !== source) image.src = source;
        angle = turnTo(angle, heading);
        image.style.rotate = `${angle}deg`;
        image.style.width = `${size * scale}px`;
        body.dataset.icon = icon;
        body.ariaLabel = label?.[1] || '车辆';
        body.style.zIndex = String(order.vehicle + lift);
        card.root.style.zIndex = String(order.label + lift);
        upright.setOffset([0, -(size / 2 + GAP) * scale]);
        card.root.hidden = !label;
        if (label) card.update(label);
        body.disabled = card.root.disabled = !shown?.pressable;
      },
    };
  }

  function drawGroup(first: Group): Drawn<Group> {
    let group = first;
    const root = button('group', [], () => {
      const { longitude, latitude, count } = group;
      tell({ kind: 'pressGroup', longitude, latitude, count });
    });
    root.style.zIndex = String(order.group);
    return {
      markers: [createMarker({ element: root, anchor: 'bottom' })],
      update(newest) {
        group = newest;
        write(root, String(group.count));
        root.ariaLabel = `${group.count}辆车`;
        root.classList.toggle('large', group.count >= MANY);
      },
    };
  }

  const keepVehicles = keepDrawn(map, {
    key: ([vin]: VehicleRow) => vin,
    place: ([, longitude, latitude]) => [longitude, latitude],
    draw: drawVehicle,
    glideMs: () => shown?.glideMs ?? 0,
  });
  const keepGroups = keepDrawn(map, {
    key: ({ id }: Group) => id,
    place: ({ longitude, latitude }) => [longitude, latitude],
    draw: drawGroup,
  });

  const level = () => Math.floor(fromLibrary(map.getZoom()));

  /** Draws what is in view and a part of what lies around it, so that little appears late under the finger. */
  function draw() {
    drawn = { box: boxInView(map, 0.25), level: level() };
    const { single, groups } = lookUp?.(drawn.box, drawn.level) ?? { single: [], groups: [] };
    keepVehicles(single);
    keepGroups(groups);
  }

  const drawMissing = () => {
    if (shown && drawn && (drawn.level !== level() || !holds(drawn.box, boxInView(map)))) draw();
  };
  map.on('move', drawMissing);
  map.on('resize', drawMissing);

  const show = (data: Layers['vehicles'] | null) => {
    shown = data;
    lookUp = data ? groupVehicles(data, scale) : undefined;
    draw();
  };
  let nextFrame = 0;
  map.once('remove', () => cancelAnimationFrame(nextFrame));
  return (data: Layers['vehicles'] | null) => {
    cancelAnimationFrame(nextFrame);
    // In the browser the page shares the app's thread: thousands are sorted in a frame of their own. A few are on the
    // map in its first frame.
    if ((data?.rows.length ?? 0) < MANY) show(data);
    else nextFrame = requestAnimationFrame(() => show(data));
  };
}
