/*
 * Builds the page's style sheet as one string from the app's colours, a group pin drawn as SVG and
 * a pair of rules for each vehicle state. Lengths in calc(n * var(--u)) follow the design unit, so
 * the page has to define --u. Attributes and classes tie the rules to the marker code: vehicles.ts
 * sets data-icon, data-state, hidden and `large`, and the look follows from them. The template is
 * filled in once as the module loads, so `pin` and `state` must stand above it.
 */
import { colors } from '@/core/colors';
/**
 * Encoded because it goes into a quoted data: URL, where a bare quote would end the string and a
 * bare # would cut off the address. The view box sets the proportions of .map-group: a width of 36
 * needs a height of 36 × 48 / 42 = 41.14. The bottom padding, 6 of 48 units, is the tip's share
 * and keeps the count in the middle of the round head, which is 42 high.
 */
const pin = encodeURIComponent(`
<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 42 48">
  <linearGradient id="green" x1="1" y1="0" x2=".602" y2="1.039">
    <stop stop-color="#9BF763"/><stop offset="1" stop-color="#26AB5B"/>
  </linearGradient>
  <path d="m21 48-7.9-7.5a21 21 0 1 1 15.8 0z" fill="url(#green)"/>
  <path d="m21 46.9-7.6-7.3a20.25 20.25 0 1 1 15.2 0z" fill="none" stroke="${colors.white}" stroke-width="1.5"/>
</svg>`);

/**
 * The name must be a value that createCard in vehicles.ts writes to data-state: status 2 gives
 * '2', while one without a text, such as -1, gives 'offline'. A state without rules here would
 * show white text on the card's white ground.
 */
const state = (name: string, from: string, to: string) => `
.map-card[data-state="${name}"] .map-block { background: linear-gradient(135deg, ${from}, ${to}) }
.map-card[data-state="${name}"] .map-state { background: linear-gradient(90deg, ${from}, ${to}) }`;

/**
 * The page's style sheet; --u is a design unit. It begins with the few rules of the library's own sheet that a map
 * without controls needs.
 */
export const pageStyles = `
.maplibregl-map { overflow: hidden; user-select: none; -webkit-user-select: none; -webkit-tap-highlight-color: #0000 }
.maplibregl-canvas { position: absolute; left: 0; top: 0; outline: none }
.maplibregl-canvas-container, .maplibregl-canvas { touch-action: none }
.maplibregl-marker {
  position: absolute; left: 0; top: 0; box-sizing: border-box; margin: 0; padding: 0; border: 0;
  background: none; font-family: system-ui, sans-serif; white-space: nowrap; will-change: transform; contain: layout style;
}
button.maplibregl-marker { cursor: pointer }
button.maplibregl-marker:disabled { pointer-events: none }
.maplibregl-marker img { display: block }

.map-vehicle img { transition: rotate .3s }
.map-vehicle[data-icon="current"] { border-radius: calc(13 * var(--u)); background: #FFFFFFB3 }
.map-card {
  display: flex; overflow: hidden; border-radius: calc(4 * var(--u)); background: ${colors.white}; color: ${colors.text};
  box-shadow: 0 calc(2 * var(--u)) calc(6 * var(--u)) rgba(5, 22, 31, .16);
}
.map-card[hidden] { display: none }
.map-block {
  box-sizing: border-box; width: calc(36 * var(--u)); height: calc(36 * var(--u)); padding-top: calc(3 * var(--u));
  color: ${colors.white}; text-align: center;
}
.map-speed { font-size: calc(18 * var(--u)); line-height: calc(19 * var(--u)); font-weight: bold }
.map-unit { font-size: calc(10 * var(--u)); line-height: calc(11 * var(--u)) }
.map-info {
  box-sizing: border-box; min-width: calc(80 * var(--u)); height: calc(36 * var(--u)); padding: 0 calc(6 * var(--u));
  display: flex; flex-direction: column; justify-content: center; gap: calc(2 * var(--u));
}
.map-number { font-size: calc(12 * var(--u)); line-height: calc(15 * var(--u)); text-align: left }
.map-number:empty { display: none }
.map-state {
  width: calc(30 * var(--u)); border-radius: calc(2 * var(--u)); color: ${colors.white}; text-align: center;
  font-size: calc(8 * var(--u)); line-height: calc(12 * var(--u));
}
${state('0', colors.leaf, '#51CF66')}
${state('1', colors.leaf, '#51CF66')}
${state('2', '#FFBE5E', colors.orange)}
${state('offline', '#C2C4C7B2', '#C2C4C7')}

.map-group {
  width: calc(36 * var(--u)); height: calc(41.14 * var(--u)); padding-bottom: calc(5.14 * var(--u));
  background: url("data:image/svg+xml,${pin}") center / 100% 100%; color: ${colors.white};
  font-size: calc(14 * var(--u)); font-weight: bold;
}
.map-group.large {
  width: calc(42 * var(--u)); height: calc(48 * var(--u)); padding-bottom: calc(6 * var(--u));
  font-size: calc(16 * var(--u));
}
.map-phone {
  width: calc(18 * var(--u)); height: calc(18 * var(--u)); border: calc(3 * var(--u)) solid ${colors.white}; border-radius: 50%;
  background: ${colors.blue}; box-shadow: 0 0 0 calc(9 * var(--u)) rgba(36, 104, 242, .16), 0 1px 4px rgba(5, 22, 31, .3);
  pointer-events: none;
}
`;
