/*
 * Paints a looping yard from prepared pictures: a backdrop, stars, a mist bank and three tinted
 * truck fronts, each with its reflection. The returned function lays them down from back to front
 * for t, and puts light on after the thing it lights, since a glow only brightens what is already
 * there. One value, head, sets the headlamps, their light on the ground and the colour of the
 * driver's vest, so they brighten together. The darkening for the texts comes last, over
 * everything.
 */
import { blend, dice, rgba, swell, textEnd, turn, width } from '../stage.js';
import { person } from '../life.js';

/** The title above, the start button and its small print below. */
export const texts = [
  [0, 400],
  [640, 812],
];

/** The yard before dawn: three trucks in a row, one of them waking up, and the driver on his way to it. */
export default async function yard(stage) {
  const { layer, put, fill, fade, glow, hills, tint } = stage;
  const ground = 614;
  // The box puts x = 0 in the middle of the truck. `points` is the width, so 164 gives a height of
  // 164 * 402 / 308 = 214.
  const front = (points, colours) =>
    stage.drawn('<use href="#truck-front"/>', [-154, 0, 308, 402], points, colours);
  const hero = tint(await front(164, '--paint: #F4F7FB; --accent: #2468F2'), '#0B1838', 0.3, 0.5);
  const left = tint(await front(136, '--paint: #DCE6F2; --accent: #14CC8F'), '#0A1530', 0.68, 0.8);
  const right = tint(await front(136, '--paint: #E9EEF5; --accent: #FFA100'), '#0A1530', 0.68, 0.8);

  const lamps = [
    [70, 402],
    [312, 396],
    [206, 470],
  ];
  const back = layer(width, 812, (ctx) => {
    fill(ctx, [
      [0, '#050917'],
      [0.3, '#0A1330'],
      [0.52, '#1A2550'],
      [0.61, '#3C3157'],
      [0.67, '#8A4A50'],
      [0.71, '#E08A4E'],
      [0.72, '#F0A860'],
    ]);
    hills(ctx, width, 586, 30, swell(4, 2), '#3A2C49');
    // The depot: a long hall with a saw-tooth roof and its lit doors.
    ctx.fillStyle = '#141A33';
    ctx.beginPath();
    ctx.moveTo(0, 592);
    ctx.lineTo(0, 532);
    for (let x = 0; x < width; x += 47) {
      ctx.lineTo(x + 6, 516);
      ctx.lineTo(x + 47, 532);
    }
    ctx.lineTo(width, 592);
    ctx.fill();
    for (let x = 14; x < width; x += 47) {
      // Picks every third door: of the eight, those at x 108 and 249.
      const lit = (x * 7) % 3 === 0;
      fill(
        ctx,
        [
          [0, lit ? '#FFC774' : '#20284A'],
          [1, lit ? '#B36A2E' : '#1A2140'],
        ],
        546,
        588,
        x,
        27,
      );
      ctx.fillStyle = rgba('#141A33', 0.5);
      for (let y = 552; y < 588; y += 7) ctx.fillRect(x, y, 27, 1);
    }
    fill(
      ctx,
      [
        [0, '#232A47'],
        [0.2, '#161C36'],
        [1, '#060912'],
      ],
      588,
      812,
    );
    // Parking lines run towards the eye.
    ctx.strokeStyle = rgba('#8E9BC0', 0.3);
    for (const [top, bottom] of [
      [-30, -260],
      [76, 12],
      [296, 362],
      [404, 640],
    ]) {
      ctx.lineWidth = 2;
      ctx.beginPath();
      ctx.moveTo(top, 592);
      ctx.lineTo(bottom, 812);
      ctx.stroke();
    }
    for (const [x, y] of lamps) {
      // The arm is 14 long and reaches left, so the post stands 14 to the right and the arm ends
      // at x.
      stage.post(ctx, x + 14, 592, 592 - y, '#0A0F22', 14);
      ctx.fillStyle = '#8D7350';
      ctx.fillRect(x - 5, y, 11, 3);
    }
  });
  const sky = stage.stars(11, 90, 430);
  const bank = stage.mist(5, 520, 120, '#8796C8', 16, 0.2);
  const roll = dice(9);
  const moths = Array.from({ length: 7 }, () => [roll(5, 15), roll(4, 9), Math.round(roll(3, 7)), roll()]);

  // Offsets are in the truck drawing's own units, from the middle of its foot. A size of 164 / 308
  // turns them into points, which puts the headlamps 51 to each side and 54 up.
  const lit = (ctx, x, y, size, head) => {
    for (const side of [-1, 1]) {
      glow(ctx, x + side * 96 * size, y - 102 * size, (40 + 90 * head) * size, '#FFF3D6', 0.35 + 0.65 * head);
      glow(ctx, x + side * 96 * size, y + 30 * size, 60 * size, '#FFE2A8', 0.34 * head, 2.2);
      glow(ctx, x + side * 81 * size, y - 376 * size, 20 * size, '#FFB347', 0.9);
    }
    glow(ctx, x, y - 384 * size, 20 * size, '#FFB347', 0.9);
  };
  // The flip squeezes the truck to 0.62 of its height, its foot at the top edge; the layer keeps
  // 0.34, so about the lowest 55 percent of the truck shows. With destination-in only the alpha of
  // the fade counts, and its black is not seen.
  const reflection = (item, strength) =>
    layer(item.w, item.h * 0.34, (ctx, w, h) => {
      ctx.save();
      ctx.scale(1, -0.62);
      put(ctx, item, 0, -item.h);
      ctx.restore();
      ctx.globalCompositeOperation = 'destination-in';
      fade(ctx, '#000000', [strength, 0], 0, h, 0, w);
    });
  const row = [
    [left, 38, 604, 0.3],
    [right, 337, 604, 0.3],
    [hero, width / 2, ground, 0.5],
  ].map(([item, x, y, strength]) => ({ item, x: x - item.w / 2, y, below: reflection(item, strength) }));
  const stand = (ctx, { item, x, y, below }) => {
    put(ctx, below, x, y);
    put(ctx, item, x, y - item.h);
  };

  return (ctx, t) => {
    put(ctx, back);
    sky(ctx, t);
    lamps.forEach(([x, y], i) => {
      // Only the third lamp flickers, staying between 0.7 and 1.
      const flicker = i === 2 ? 0.85 + 0.15 * turn(t, 9) * turn(t, 4) : 1;
      glow(ctx, x, y + 3, 46, '#B98142', 0.34 * flicker);
      stage.beam(ctx, x, y + 3, 150, 0.25, 0.12, '#B07A3C', 0.16 * flicker);
    });
    ctx.fillStyle = '#8F7A5C';
    moths.forEach(([wide, high, times, phase]) => {
      ctx.fillRect(70 + wide * turn(t, times, phase), 408 + high * turn(t, times + 1, phase * 2), 1.3, 1.3);
    });
    // The bank is 520 wide and moves by one width per loop; the same bank drifts the other way in
    // front of the trucks.
    stage.roll(ctx, bank, 520 * t, 512);
    row.slice(0, 2).forEach((truck) => stand(ctx, truck));
    // Swells once per loop, between 0.24 and 1.
    const head = 0.62 + 0.38 * turn(t, 1, 0.12);
    glow(ctx, width / 2, 646, 190, '#FFE2A8', 0.42 * head, 0.2);
    stand(ctx, row[2]);
    // Somebody has left the lamp in the cab on.
    glow(ctx, width / 2 + 8, ground - 130, 52, '#FFC477', 0.32 + 0.05 * turn(t, 2), 0.5);
    lit(ctx, width / 2, ground, 164 / 308, head);
    const x = 430 - 500 * t;
    person(ctx, x, 634, 94, t * 8, { coat: '#263457', vest: blend('#5C6A3A', '#E8F06A', head) });
    glow(ctx, x - 26, 632, 46, '#FFF1CF', 0.4, 0.2);
    stage.roll(ctx, bank, -520 * t, 560);
    // Texts stand above and below.
    fade(ctx, '#050917', [0.35, 0], 0, textEnd);
    fill(
      ctx,
      [
        [0, rgba('#04060F', 0)],
        [0.4, rgba('#04060F', 0.72)],
        [1, rgba('#04060F', 0.85)],
      ],
      630,
      812,
    );
  };
}
