/*
 * Draws a drive through four landscapes, each with a word of its own, between a title and a
 * closing sign. The truck stays almost still on the picture while scenery, posts and dashes move
 * to the right past it. legs gives the text and sky, and the same index picks the scenery, the
 * verge and the starting second. build writes the drawing once, and the function it returns sets
 * everything from t.
 */
import { during, hold, rise, roll, wheels } from './stage.js';

/** The brand in four words, one leg of a journey each. */
export const [width, height, seconds] = [492, 240, 24];
export const music = 38;
/**
 * Falls where the first word stands fully shown, between 3.8 and 6.7 s.
 */
export const poster = 5;

const [intro, each] = [3, 4.4];

const legs = [
  ['Kind', '善待每一位司机', 'sky-dawn', '#05161F'],
  ['Earning', '让每一趟都有收益', 'sky-day', '#05161F'],
  ['Lasting', '经得起年年月月', 'sky-day', '#05161F'],
  ['Merit', '配得上您的信任', 'sky-night', '#FFF'],
];
const start = (i) => intro + i * each;
/**
 * Four legs of 4.4 s after the 3 s title end at 20.6, which leaves 3.4 s for the sign.
 */
const end = start(legs.length);

/** What passes: far things slowly, near ones fast; each leg begins where the last one fades. */
const scenery = [
  `<circle cx="330" cy="96" r="80" fill="url(#sun-glow)"/>
   <g class="far"><use href="#hills-far" fill="#8FB8E4" opacity=".7" transform="scale(.8 .7)"/></g>
   <g class="mid"><use href="#hills-near" fill="#7CC2B4" transform="scale(.9 .9)"/><use href="#turbine" x="270" y="-14"/><use href="#turbine" x="410" y="-20"/></g>`,
  `<g class="far"><path d="M-300-18H900V0H-300z" fill="#8FC3EA"/><use href="#port-crane" transform="translate(330 2) scale(.8)"/><use href="#port-crane" transform="translate(470 2) scale(.6)"/></g>
   <g class="mid"><g transform="translate(-20 6) scale(.72)"><use href="#containers"/><use href="#containers" x="230"/><use href="#containers" x="460"/></g></g>`,
  `<g class="far"><use href="#mountains" fill="#B9D0E8" transform="translate(0) scale(.9 1)"/></g>
   <g class="mid"><use href="#mountains" fill="#DCE9F6" transform="translate(-60) scale(1 .6)"/><use href="#hills-near" fill="#F3F8FD" transform="scale(.9 1)"/></g>`,
  `<g class="far"><use href="#skyline" fill="#1D3B74" transform="translate(-20) scale(1 1.050)"/></g>
   <g class="mid"><use href="#skyline" fill="#16305F" transform="translate(-70) scale(1.200 .6)"/></g>`,
];
/**
 * One colour for each leg, in the order of legs and scenery; a new leg needs an entry in all
 * three.
 */
const verges = ['url(#verge-green)', 'url(#verge-grey)', '#F6FAFE', '#27467F'];

/**
 * The scenery has its zero line at the horizon, 144 down the picture, so things that stand on it
 * have negative y. The verge comes after it and covers what reaches below.
 */
const leg = ([, , sky], i) => `
  <g id="leg${i}">
    <rect width="${width}" height="146" fill="url(#${sky})"/>
    <g transform="translate(0 144)">${scenery[i]}<path d="M-10-1h520v100H-10z" fill="${verges[i]}"/></g>
  </g>`;

const words = ([word, text, , ink], i) => `
  <g id="word${i}" fill="${ink}">
    <text x="24" y="72" font-size="38" font-weight="700">${word}</text>
    <text x="25" y="99" font-size="19">${text}</text>
  </g>`;

export default function build(svg) {
  // Sixteen posts 48 apart, from -60 to 660, so both edges stay filled while the row shifts by up
  // to 48.
  const posts = Array.from({ length: 16 }, (_, i) => `M${i * 48 - 60} 158v9`).join('');
  const set = hold(
    svg,
    `${legs.map(leg).join('')}
    <path d="M0 156h${width}v4H0z" fill="#F4F7FA"/><path id="posts" d="${posts}" stroke="#9FB0C2" stroke-width="3"/>
    <path d="M0 167h${width}v73H0z" fill="url(#road-surface)"/>
    <path d="M0 169h${width}" stroke="#fff" stroke-opacity=".8" stroke-width="1.500"/>
    <path id="dashes" d="M-60 210h620" stroke="#fff" stroke-width="2.500" stroke-dasharray="30 20"/>
    <rect id="dusk" width="${width}" height="${height}" fill="#0B1E42"/>
 ${legs.map(words).join('')}
    <ellipse cx="252" cy="192" rx="200" ry="7" fill="url(#truck-ground)"/>
    <g id="truck">
      <path id="beam" d="M12 278-420 330v90l440-116z" fill="#FFF6DE" opacity=".5"/>
      <g style="--paint: #FFF; --accent: #2468F2"><use href="#tractor-electric"/><use href="#trailer"/></g>
      ${wheels([138, 490, 625, 1372, 1504, 1636])}
    </g>
    <rect id="veil" width="${width}" height="${height}" fill="#0B1E42"/>
    <g id="title" text-anchor="middle" fill="#fff">
      <text x="246" y="76" font-size="44" font-weight="700" letter-spacing="6">KELM</text>
      <text x="246" y="101" font-size="17">Kind Earning Lasting Merit</text>
    </g>
    <g id="sign" fill="#fff">
      <use href="#leaf" transform="translate(218 52) scale(.56)"/>
      <g transform="translate(218 52) scale(.56)" style="--line: #fff"><use href="#leaf-road" fill="#2468F2"/></g>
      <text x="246" y="142" font-size="27" font-weight="700" text-anchor="middle">栎澄汽车</text>
      <text x="246" y="168" font-size="16" text-anchor="middle">善意、收益、长久、信任</text>
    </g>`,
  );
  // Each leg holds exactly one far and one mid group, so the position in either list is the number
  // of the leg. A second group of the same class would put the later legs out of step.
  const layers = ['far', 'mid'].map((name) => svg.querySelectorAll(`.${name}`));

  return (t) => {
    legs.forEach((_, i) => {
      // Each leg is drawn over the last one.
      set(`leg${i}`, { opacity: i ? rise(t, start(i) - 0.4, start(i) + 0.4) : 1 });
      set(`word${i}`, {
        opacity: during(t, start(i) + 0.3, start(i + 1) - 0.2, 0.5),
        transform: `translate(${14 * (1 - rise(t, start(i) + 0.3, start(i) + 1))} 0)`,
      });
    });
    [3, 9].forEach((speed, layer) =>
      layers[layer].forEach((element, i) => {
        // Replaces the whole transform of the group, which is why scaling and placing are done on
        // the elements inside it. Every leg passes -40 at its own start, however late that is.
        element.setAttribute('transform', `translate(${-40 + speed * (t - start(i))} 0)`);
      }),
    );
    // Pixels of road gone by. Posts repeat every 48 and dashes every 30 + 20 = 50, so the
    // remainder is enough and the jump back does not show: at 1 s the posts stand at 150 % 48 = 6
    // and the dashes at 0.
    const way = 150 * t;
    set('posts', { transform: `translate(${way % 48} 0)` });
    set('dashes', { transform: `translate(${way % 50} 0)` });
    const night = rise(t, start(3) - 0.4, start(3) + 0.6);
    set('dusk', { opacity: 0.34 * night });
    set('beam', { opacity: night });
    set('truck', {
      transform: `translate(${68 + 4 * Math.sin(t * 0.7)} ${110 + 0.35 * Math.sin(t * 9)}) scale(.208)`,
    });
    // The truck is drawn at 0.208 pixels per cm, so 150 pixels of road are about 721 cm for the
    // wheels.
    roll(svg, way / 0.208);

    const [opening, closing] = [1 - rise(t, intro - 0.9, intro), rise(t, end - 0.3, end + 0.5)];
    // One veil serves both ends. The two never overlap, as opening reaches 0 at 3 s and closing
    // leaves it at 20.3 s.
    set('veil', { opacity: Math.max(0.5 * opening, 0.88 * closing) });
    set('title', { opacity: opening });
    set('sign', { opacity: closing });
  };
}
