/*
 * Paints a snowy evening at a house with a parked truck, people at the door and fireworks over the
 * valley. The setup prepares two layers, the valley and the yard with its house, and draws the
 * snowflakes' random values once. The returned function paints the moment t from back to front:
 * fireworks and smoke go between the two layers, so the house hides their lower parts, and the
 * snow falls over everything but the last dark fade.
 */
import { bump, clamp, dice, part, rgba, swell, turn, width } from '../stage.js';
import { dog, person } from '../life.js';

/** The last words stand lower than the others. */
export const texts = [[0, 530]];

/** Home: snow, lanterns, smoke over the roof, and everybody at the door; the truck blinks good night. */
export default async function home(stage) {
  const { layer, put, fill, fade, glow, hills } = stage;
  const ground = 716;
  const truck = await stage.truck('tractor', 0.21, { accent: '#2468F2', night: '#141A3E', dim: 0.44 });

  const back = layer(width, 812, (ctx) => {
    fill(ctx, [
      [0, '#070A1E'],
      [0.4, '#10163A'],
      [0.65, '#1E2A58'],
      [0.8, '#3A4A7E'],
    ]);
    hills(ctx, width, 640, 78, swell(51, 1), '#1D2750');
    hills(ctx, width, 664, 58, swell(58, 2), '#2A3767');
    const lit = dice(3);
    for (let i = 0; i < 9; i++) {
      // Nine houses 21 apart with up to 10 of scatter, so neighbours may crowd but keep their
      // order.
      const [x, y] = [8 + i * 21 + lit(0, 10), lit(648, 664)];
      ctx.fillStyle = '#1A2350';
      ctx.fillRect(x - 6, y - 3, 12, 7);
      ctx.fillStyle = '#8C9ACB';
      ctx.beginPath();
      ctx.moveTo(x - 8, y - 2);
      ctx.lineTo(x, y - 8);
      ctx.lineTo(x + 8, y - 2);
      ctx.fill();
      ctx.fillStyle = '#FFC777';
      ctx.fillRect(x - 3, y - 1, 2.4, 2.6);
      ctx.fillRect(x + 1, y - 1, 2.4, 2.6);
    }
  });
  const house = layer(width, 812, (ctx) => {
    // The yard's snow, with the track of the truck.
    ctx.beginPath();
    ctx.moveTo(0, 812);
    for (let x = 0; x <= width + 4; x += 4) ctx.lineTo(x, 690 + 10 * Math.sin(x / 70 + 1) - x * 0.02);
    ctx.lineTo(width, 812);
    ctx.fillStyle = stage.gradient(ctx, 0, 680, 0, 812, [
      [0, '#7C8BBC'],
      [0.3, '#4E5C92'],
      [1, '#141A3C'],
    ]);
    ctx.fill();
    ctx.strokeStyle = rgba('#28356A', 0.6);
    ctx.lineWidth = 4;
    // Two ruts 12 apart at the truck and 24 apart at the right end, because `y` counts double
    // there; they widen towards the viewer.
    for (const y of [0, 12]) {
      ctx.beginPath();
      ctx.moveTo(150, ground + 2 + y);
      ctx.quadraticCurveTo(260, ground + 10 + y, 390, ground + 42 + y * 2);
      ctx.stroke();
    }
    const [left, right, eaves, floor] = [222, 366, 640, 708];
    ctx.fillStyle = '#39305A';
    ctx.fillRect(left, eaves, right - left, floor - eaves);
    fade(ctx, '#FFB45E', [0, 0.25], eaves, floor, left, right - left);
    // Windows with their lattice, the door, the couplets beside it.
    for (const [x, wide] of [
      [232, 32],
      [326, 32],
    ]) {
      fill(
        ctx,
        [
          [0, '#FFE3A3'],
          [1, '#FFB257'],
        ],
        654,
        684,
        x,
        wide,
      );
      ctx.fillStyle = '#4A2A30';
      // The bars are 1.4 thick and moved back by half of that, which centres them on the quarters
      // of the window and on its frame.
      for (let i = 0; i <= 4; i++) ctx.fillRect(x + (i * wide) / 4 - 0.7, 654, 1.4, 30);
      for (let i = 0; i <= 3; i++) ctx.fillRect(x, 654 + i * 10 - 0.7, wide, 1.4);
    }
    fill(
      ctx,
      [
        [0, '#FFEBB8'],
        [1, '#FFC069'],
      ],
      652,
      floor,
      280,
      30,
    );
    ctx.fillStyle = '#D8392F';
    ctx.fillRect(273, 652, 5, 46);
    ctx.fillRect(312, 652, 5, 46);
    ctx.fillRect(278, 644, 34, 6);
    // Roof under snow, its ends turned up.
    ctx.fillStyle = '#241D40';
    ctx.beginPath();
    ctx.moveTo(left - 20, eaves - 2);
    ctx.quadraticCurveTo(250, 628, 256, 596);
    ctx.lineTo(334, 596);
    ctx.quadraticCurveTo(340, 628, right + 22, eaves - 2);
    ctx.lineTo(right + 16, eaves + 4);
    ctx.lineTo(left - 14, eaves + 4);
    ctx.fill();
    // The snow's outline lies slightly above the dark roof and its lower edge waves, so a strip of
    // roof stays visible beneath. It has to come after the roof.
    ctx.fillStyle = '#A9B6DE';
    ctx.beginPath();
    ctx.moveTo(left - 20, eaves - 4);
    ctx.quadraticCurveTo(248, 622, 254, 592);
    ctx.quadraticCurveTo(295, 586, 336, 592);
    ctx.quadraticCurveTo(342, 622, right + 22, eaves - 4);
    ctx.quadraticCurveTo(352, 634, 336, 630);
    ctx.quadraticCurveTo(296, 640, 270, 629);
    ctx.quadraticCurveTo(250, 638, left - 20, eaves - 4);
    ctx.fill();
    ctx.fillStyle = '#241D40';
    // The chimney, painted after the snow so that it stands in front of it. The smoke starts at
    // 325, 568, just above its middle.
    ctx.fillRect(318, 572, 13, 28);
    ctx.fillStyle = '#A9B6DE';
    ctx.fillRect(316, 569, 17, 5);
    // A bare tree for the lanterns.
    ctx.strokeStyle = '#151433';
    ctx.lineCap = 'round';
    // A line width, then the start, the bend and the end of one branch. The ends of four branches
    // carry lanterns.
    for (const [wide, ...points] of [
      [6, 190, 712, 186, 670, 192, 630],
      [3, 187, 664, 168, 640, 158, 616],
      [3, 190, 646, 208, 622, 212, 600],
      [2, 192, 632, 188, 610, 178, 594],
      [2, 166, 638, 150, 630, 140, 632],
      [2, 204, 626, 220, 618, 228, 620],
    ]) {
      ctx.lineWidth = wide;
      ctx.beginPath();
      ctx.moveTo(points[0], points[1]);
      ctx.quadraticCurveTo(...points.slice(2));
      ctx.stroke();
    }
  });
  // Hanging point and size. The first four hang within 2 of a branch end, the last two under the
  // eaves at 640, so moving the tree or the roof means moving these too.
  const lanterns = [
    [158, 618, 1],
    [212, 602, 0.9],
    [178, 596, 0.8],
    [141, 633, 0.8],
    [262, 645, 0.9],
    [328, 645, 0.9],
  ];
  const roll = dice(88);
  // One flake in nine is large and falls twice as fast. `times` is whole so that flakes are back
  // in place when the loop ends.
  const flakes = Array.from({ length: 130 }, (_, i) => ({
    x: roll(0, width),
    y: roll(0, 860),
    r: i % 9 ? roll(0.8, 1.7) : roll(2, 3),
    times: i % 9 ? 1 : 2,
    phase: roll(),
  }));
  const rockets = [
    [60, 574, '#FF8A5C', 0.02],
    [104, 548, '#FFD27A', 0.36],
    [30, 556, '#7FD8FF', 0.62],
    [132, 584, '#FF9FC0', 0.82],
  ];

  return (ctx, t) => {
    put(ctx, back);
    // Fireworks over the village in the valley.
    for (const [x, y, colour, phase] of rockets) {
      // A rocket burns for 0.24 of the loop and is skipped otherwise. With a phase of 0.36, t =
      // 0.48 gives 0.12 / 0.24 = 0.5.
      const at = part(t - phase) / 0.24;
      if (at > 1) continue;
      // The burst opens quickly and then slows: half-way it has 0.875 of its size and about 0.62
      // of its light. Inside this loop `fade` is that number and hides the function from the
      // stage.
      const [open, fade] = [1 - (1 - at) ** 3, (1 - at) ** 0.7];
      glow(ctx, x, y, 46, colour, 0.4 * fade);
      ctx.fillStyle = colour;
      for (let i = 0; i < 22; i++) {
        // Odd sparks fly to 25 and even ones to 16, which makes two rings.
        const far = (i % 2 ? 25 : 16) * open;
        const angle = (i / 22) * 2 * Math.PI;
        ctx.globalAlpha = fade;
        ctx.beginPath();
        ctx.arc(x + far * Math.cos(angle), y + far * Math.sin(angle) + 9 * at * at, 0.9, 0, 7);
        ctx.fill();
      }
      // The sparks leave their transparency on the context; without this reset it would carry over
      // to what is painted next.
      ctx.globalAlpha = 1;
    }
    // Smoke leans with the wind and thins out.
    for (let i = 0; i < 30; i++) {
      // Thirty puffs share one path, a thirtieth apart, so the column has no gap. Half-way up a
      // puff is 46 higher, 11.5 to the left before its wobble, and 21 in radius.
      const at = part(t + i / 30);
      glow(
        ctx,
        325 - 46 * at * at + 5 * turn(at, 1, 0.1),
        568 - 92 * at,
        9 + 24 * at,
        '#8C98C4',
        0.19 * bump(at, 0.35),
        0.9,
      );
    }
    put(ctx, house);
    // The middles of the left window, the door and the right window.
    for (const x of [248, 295, 342]) glow(ctx, x, 672, 54, '#FFB45E', 0.5 + 0.04 * turn(t, 3, x));
    glow(ctx, 294, 716, 110, '#FFB45E', 0.5, 0.2);

    // Locked: two blinks.
    const blink = bump(part(t * 10) * 1.6, 0.3) * (part(t + 0.75) < 0.2 ? 1 : 0);
    ctx.fillStyle = rgba('#10153A', 0.5);
    ctx.beginPath();
    ctx.ellipse(82, ground + 1, 84, 4, 0, 0, 7);
    ctx.fill();
    truck.draw(ctx, 10, ground, 0, { parked: true });
    ctx.fillStyle = '#A9B6DE';
    ctx.beginPath();
    ctx.roundRect(24, ground - 82, 36, 4, 2);
    ctx.roundRect(66, ground - 72, 20, 3.4, 2);
    ctx.fill();
    // The lamps share one brightness, which is 0 except while t lies between 0.25 and 0.45.
    for (const [x, y] of [
      [22, 25],
      [62, 78],
      [155, 21],
    ])
      glow(ctx, x, ground - y, 34, '#FFA93B', blink);

    lanterns.forEach(([x, y, size], i) => {
      // With the hanging point as origin the lantern swings from its top. The glow comes after the
      // restore and so uses canvas coordinates again.
      ctx.save();
      ctx.translate(x, y);
      ctx.rotate(0.1 * turn(t, 2, i * 0.21));
      ctx.scale(size, size);
      ctx.fillStyle = '#E4392C';
      ctx.beginPath();
      ctx.ellipse(0, 11, 7, 6, 0, 0, 7);
      ctx.fill();
      ctx.fillStyle = '#FFD27A';
      ctx.fillRect(-3.4, 4.4, 6.8, 1.8);
      ctx.fillRect(-3.4, 16, 6.8, 1.8);
      ctx.fillRect(-0.6, 17, 1.2, 6);
      ctx.fillRect(-0.5, -1, 1, 6);
      ctx.restore();
      glow(ctx, x, y + 11, 27, '#FF6A45', 0.62 + 0.08 * turn(t, 3, i * 0.3));
    });

    // He has come home.
    person(ctx, 176, ground + 3, 33, 0.06, { coat: '#2F4C9A', right: true, wave: t * 6 });
    person(ctx, 250, ground + 3, 31, 0.04, { coat: '#C2463C', wave: t * 6 + 0.4 });
    person(ctx, 266, ground + 2, 29, 0.03, { coat: '#5A4A78' });
    // The absolute value turns the swing into hops: the child rises from its place and never sinks
    // below it.
    const hop = Math.abs(turn(t, 4)) * 3.4;
    person(ctx, 233, ground + 5 - hop, 21, 0.1, { coat: '#F0A93C', wave: t * 8 });
    dog(ctx, 212, ground + 7, 12, t, '#2A1E2E');

    for (const { x, y, r, times, phase } of flakes) {
      const at = part(y / 860 + t * times);
      // Runs from -20 to 840, beyond both ends of the picture, so a flake is out of sight when it
      // starts again at the top.
      const py = 860 * at - 20;
      ctx.fillStyle = py < 545 ? '#444E6C' : '#B9C4E6';
      ctx.globalAlpha = clamp(0.4 + 0.3 * r);
      ctx.beginPath();
      ctx.arc(x + 11 * turn(t, 1, phase) + 5 * turn(t, 2, phase * 3), py, r, 0, 7);
      ctx.fill();
    }
    // Undoes the flakes' transparency, so the fade below gets its own strength.
    ctx.globalAlpha = 1;
    fade(ctx, '#0C1130', [0, 0.75], 735, 812);
  };
}
