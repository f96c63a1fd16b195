/** What the clips are drawn with: SVG that is moved, faded and redrawn for each moment, in seconds. */

const clamp = (value) => Math.min(1, Math.max(0, value));
const smooth = (x) => x * x * (3 - 2 * x);

/** 0 before `from`, 1 after `to`. */
export const rise = (t, from, to) => smooth(clamp((t - from) / (to - from)));

/** Shown from one moment to another, with soft ends. */
export const during = (t, from, to, edge = 0.4) =>
  Math.min(rise(t, from, from + edge), 1 - rise(t, to - edge, to));

/** Rests at each stop until it is time to leave for the next: [arrival, leave, ...values]. */
export function travel(t, stops) {
  const next = stops.findIndex(([arrival]) => t < arrival);
  if (next < 0) return stops.at(-1).slice(2);
  const [before, after] = [stops[Math.max(next - 1, 0)], stops[next]];
  const share = rise(t, before[1], after[0]);
  return after.slice(2).map((value, i) => before[i + 2] + (value - before[i + 2]) * share);
}

/** The elements of the drawing by id, with the few things that change in them. */
export function hold(svg, drawing) {
  svg.innerHTML = drawing;
  return (id, { opacity, transform, ...attributes }) => {
    const element = svg.querySelector(`#${id}`);
    if (opacity !== undefined) {
      element.style.display = opacity > 0.003 ? '' : 'none';
      element.style.opacity = opacity;
    }
    if (transform !== undefined) element.setAttribute('transform', transform);
    for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, value);
  };
}

/** Wheels that turn over those of a drawn truck: positions along it, and how far it has come, in cm. */
export const wheels = (places, rear = 'rear') =>
  places.map((x, i) => `<use class="wheel" href="#wheel-${i ? rear : 'front'}" data-x="${x}"/>`).join('');
export function roll(svg, way) {
  for (const wheel of svg.querySelectorAll('.wheel')) {
    wheel.setAttribute('transform', `translate(${wheel.dataset.x} 348) rotate(${-way / 0.9076})`);
  }
}
