/*
 * Draws a clip in which the camera visits six points of a truck and shows a numbered card at each.
 * The table of checks drives it: start turns a row's index into its second, view turns its spot
 * into a camera stop, and card sets its text. build fills the svg once and returns a function that
 * works out every position and opacity from t alone, so moments can be drawn in any order.
 */
import { during, hold, rise, roll, travel, wheels } from './stage.js';

/** A tip for every morning: once around the truck before it leaves. */
export const [width, height, seconds] = [540, 240, 28];
/** Where the music is taken from, in seconds. */
export const music = 9.2;
/** The moment that stands for the whole clip until it plays. */
export const poster = 2.2;

const [intro, each] = [3, 3.6];

/** What is said, where it is on the truck (cm), how near the camera comes, and where spot and card stand. */
const checks = [
  ['灯光', '近光、转向灯都亮', [24, 282], 0.62, [112, 148], 246],
  ['轮胎', '气足、无裂口、螺母不松', [138, 348], 0.62, [116, 166], 246],
  ['电池', '箱盖关严，没有水迹', [313, 212], 0.62, [186, 128], 246],
  ['牵引座', '锁止到位，管线插牢', [552, 270], 0.62, [172, 138], 246],
  ['挂车', '尾灯亮，箱门锁好', [1754, 281], 0.5, [440, 150], 22],
  ['车底', '没有漏液，没有杂物', [880, 400], 0.24, [270, 196], 22],
];
const start = (i) => intro + i * each;
/**
 * Six checks end at 3 + 6 * 3.6 = 24.6, which leaves 3.4 of the 28 seconds for the farewell and
 * the drive away.
 */
const end = start(checks.length);

/**
 * The camera rests from 0.6 s after a check starts until 0.2 s before the next one, so it glides
 * for 0.8 s: from 6.4 to 7.2 between the first two. The last row's wide view also opens and closes
 * the clip. view must stay a hoisted function declaration, because it is called here, above its
 * own line, while the module loads.
 */
const stops = [
  [0, intro - 0.5, ...view(checks.at(-1))],
  ...checks.map((check, i) => [start(i) + 0.6, start(i + 1) - 0.2, ...view(check)]),
  [end + 0.4, end + 9, ...view(checks.at(-1))],
];

/** The camera: how near, and the point of the truck in the middle of the picture. */
function view([, , [x, y], zoom, [toX, toY]]) {
  // Shifts the centre so that the spot lands on [toX, toY] of the picture. For the first check x
  // is 24 + (270 - 112) / 0.62, about 278.8, and 270 + (24 - 278.8) * 0.62 gives 112 again.
  return [zoom, x + (width / 2 - toX) / zoom, y + (height / 2 - toY) / zoom];
}

/**
 * The tick's disc lies over the number with the same radius, so fading in done hides the number.
 */
const card = ([title, text, , , , x], i) => `
  <g id="card${i}"><g transform="translate(${x} 36)">
    <rect y="3" width="272" height="66" rx="12" fill="#0B2338" opacity=".14"/>
    <rect width="272" height="66" rx="12" fill="#fff"/>
    <circle cx="32" cy="33" r="18" fill="#EAF0FE"/>
    <text x="32" y="40.500" text-anchor="middle" font-size="21" font-weight="700" fill="#2468F2">${i + 1}</text>
    <g id="done${i}"><circle cx="32" cy="33" r="18" fill="#14CC8F"/><path d="m24 33.500 6 6 11-12" fill="none" stroke="#fff" stroke-width="3.600" stroke-linecap="round" stroke-linejoin="round"/></g>
    <text x="62" y="29" font-size="22" font-weight="700" fill="#05161F">${title}</text>
    <text x="62" y="53" font-size="17" fill="#5D666F">${text}</text>
  </g></g>`;

export default function build(svg) {
  const set = hold(
    svg,
    `<defs><linearGradient id="yard" x2="0" y2=".4"><stop stop-color="#C3CEDA"/><stop offset="1" stop-color="#93A2B3"/></linearGradient></defs>
    <rect width="${width}" height="${height}" fill="url(#sky-day)"/>
    <g id="world">
      <g transform="translate(-760 92) scale(7)">
        <use href="#hills-far" fill="#8FB8E4" opacity=".6" transform="scale(.6 .55)"/>
        <use href="#skyline" fill="#A9CBEC" transform="translate(-30) scale(.7 .34)"/>
        <path d="M-40-2h460v14H-40z" fill="url(#verge-green)"/>
        <g id="trees"><use href="#tree" transform="translate(70 10) scale(.6)"/><use href="#tree" transform="translate(92 11) scale(.75)"/><use href="#tree" transform="translate(296 10) scale(.6)"/><use href="#tree" transform="translate(386 11) scale(.8)"/></g>
        <path d="M-40 10h460v180H-40z" fill="url(#yard)"/>
        <g style="--paint: #E8EEF5; --accent: #14CC8F"><use href="#tractor-hydrogen" transform="translate(318 -5) scale(.05)"/><use href="#tractor-hydrogen" transform="translate(362 -5) scale(.05)"/></g>
        <path d="M-40 60h460" stroke="#fff" stroke-width="2" opacity=".8"/>
      </g>
      <g id="truck">
        <ellipse cx="890" cy="404" rx="900" ry="32" fill="url(#truck-ground)"/>
        <g style="--paint: #FFF; --accent: #2468F2"><use href="#tractor-electric"/><use href="#trailer"/></g>
        ${wheels([138, 490, 625, 1372, 1504, 1636])}
        <g id="lamp"><path d="M12 278-420 330v90l440-116z" fill="#FFF6DE" opacity=".55"/><circle cx="24" cy="282" r="30" fill="url(#sun-glow)"/></g>
        <g id="turn"><circle cx="56" cy="279" r="30" fill="#FFA100" opacity=".3"/><circle cx="56" cy="279" r="13" fill="#FFA100"/></g>
        <g id="tail"><circle cx="1756" cy="281" r="44" fill="#F45757" opacity=".3"/><circle cx="1756" cy="281" r="16" fill="#F45757"/></g>
      </g>
      <path id="scan" d="M1700 424H90" stroke="#2468F2" stroke-width="14" stroke-linecap="round" stroke-dasharray="1610"/>
      <circle id="ring" fill="none" stroke="#FFA100"/>
    </g>
    <g id="title">
      <text x="26" y="64" font-size="34" font-weight="700" fill="#05161F">出车前，绕车一圈</text>
      <text x="27" y="91" font-size="18" fill="#05161F">看好六处，再上路</text>
    </g>
    ${checks.map(card).join('')}
    <g id="bye">
      <text x="26" y="64" font-size="34" font-weight="700" fill="#05161F">六处都好，出发</text>
      <text x="27" y="91" font-size="18" fill="#05161F">一路平安</text>
    </g>`,
  );

  return (t) => {
    const [zoom, x, y] = travel(t, stops);
    set('world', {
      transform: `translate(${width / 2 - x * zoom} ${height / 2 - y * zoom}) scale(${zoom})`,
    });
    set('title', { opacity: 1 - rise(t, intro - 0.5, intro) });
    set('bye', { opacity: rise(t, end + 0.2, end + 0.7) });

    checks.forEach((_, i) => {
      set(`card${i}`, { opacity: during(t, start(i) + 0.3, start(i + 1), 0.3) });
      set(`done${i}`, { opacity: rise(t, start(i) + 2, start(i) + 2.2) });
    });

    // Held within 0 and 5, so the title counts as the first check and the farewell as the last.
    // There since is negative or runs past 3.6, and the effects below end through their own time
    // limits.
    const now = Math.min(checks.length - 1, Math.max(0, Math.floor((t - intro) / each)));
    const since = t - start(now);
    const [, , [spotX, spotY], near] = checks[now];
    const beat = (since * 1.1) % 1;
    // Radius and stroke are divided by the zoom of the check, so at rest the ring grows from 18 to
    // 34 pixels on screen whether the camera is near or far. The last check has no single spot and
    // gets the scan line instead.
    set('ring', {
      opacity: now === 5 ? 0 : during(since, 0.7, 2.2, 0.3) * (1 - 0.7 * beat),
      cx: spotX,
      cy: spotY,
      r: (18 + 16 * beat) / near,
      'stroke-width': 3 / near,
    });
    // The path is 1610 long, as are its dash and its gap. An offset of 1610 shows only gap, and 0
    // the whole line, so it grows from the rear of the truck to the front.
    set('scan', {
      opacity: now === 5 ? during(since, 0.6, 3, 0.2) : 0,
      'stroke-dashoffset': 1610 * (1 - rise(since, 0.7, 2.1)),
    });

    // The truck waits until 25.6 s and then speeds up evenly: by 28 s it has come 260 * 2.4 ** 2,
    // about 1498 cm. The wheels get the same distance, so they do not slip.
    const leaving = Math.max(0, t - end - 1);
    const way = 260 * leaving ** 2;
    set('truck', { transform: `translate(${-way} 0)` });
    roll(svg, way);
    const blink = Math.floor(t * 2.8) % 2;
    set('lamp', {
      opacity: Math.max(during(t, start(0) + 0.8, start(1), 0.2), rise(t, end + 0.3, end + 0.5)),
    });
    set('turn', { opacity: now === 0 && since > 1.2 && since < 3 ? blink : 0 });
    set('tail', { opacity: now === 4 ? during(since, 0.8, 3.4, 0.2) : 0 });
  };
}
