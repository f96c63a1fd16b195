/*
 * Paints a truck rolling downhill to the left while sparks run from its wheels to its battery. The
 * setup prepares mountains and three cloud tiles, and draws the random places of trees and sparks
 * once, so that they hold still between frames. The returned function paints back to front for a
 * moment t. Between its outer save and restore, coordinates run along the tilted road with the
 * pivot as origin; the sky before it and the closest pines after it use plain canvas coordinates.
 */
import { clamp, dice, part, rgba, swell, turn, width } from '../stage.js';

/** A descent: the pass lies behind, clouds fill the valley, and the slope gives its energy back to the battery. */
export default async function descent(stage) {
  const { layer, put, fill, fade, glow, hills } = stage;
  const size = 0.3;
  // In radians, nearly 10 degrees; the minus sign lifts the right end of the road and lowers the
  // left.
  const slope = -0.17;
  const pivot = [150, 664];
  const truck = await stage.truck('semi', size, { accent: '#14CC8F', night: '#151A3C', dim: 0.42 });

  const back = layer(width, 812, (ctx) => {
    fill(ctx, [
      [0, '#090A20'],
      [0.28, '#151A3E'],
      [0.5, '#29356A'],
      [0.6, '#445285'],
      [0.7, '#A08DAE'],
      [0.78, '#F0BFA6'],
    ]);
    // Peaks with a side in the light, a side in the shade, and their snow.
    const shape = dice(6);
    const peak = (x, base, tall, wide, [lit, dark, snow, blue]) => {
      const top = [x, base - tall];
      // Computed once for a peak and used by its four faces, so that light and shade meet along
      // the same crooked line without a gap.
      const ridge = Array.from({ length: 6 }, (_, i) => [
        x + shape(-1, 1) * wide * 0.07,
        base - tall * (1 - (i + 1) / 6),
      ]);
      // Outlines one face: from the top down the outer edge, back to the ridge, and up the ridge
      // again. `edge` is -1 for left and 1 for right; `low` is the share of the height it covers,
      // so 0.5 takes 3 of the 6 steps.
      const side = (edge, colour, low) => {
        ctx.fillStyle = colour;
        ctx.beginPath();
        ctx.moveTo(...top);
        const steps = Math.ceil(6 * low);
        for (let i = 1; i <= steps; i++) {
          // Odd steps keep their full width and even ones shrink to 0.86, which makes the flank
          // jagged. With wide = 80, step 2 lies 80 * 2 / 6 * 0.86 = 22.9 from the middle.
          ctx.lineTo(x + edge * wide * (i / 6) * (0.86 + 0.14 * ((i * 5) % 2)), base - tall * (1 - i / 6));
        }
        // A face that stops above the base gets a zigzag as its lower border, walking inwards from
        // the outer edge.
        if (low < 1) {
          const y = base - tall * (1 - steps / 6);
          for (let i = 3; i >= 1; i--) {
            ctx.lineTo(x + edge * wide * (steps / 6) * (i / 3.6), y + (i % 2 ? tall * 0.1 : -tall * 0.03));
          }
        }
        ridge
          .slice(0, steps)
          .reverse()
          .forEach((point) => ctx.lineTo(...point));
        ctx.fill();
      };
      // Bare rock first, then the snow over its upper half; the other way round the rock would
      // cover the snow.
      side(1, dark, 1);
      side(-1, lit, 1);
      side(1, blue, 0.5);
      side(-1, snow, 0.5);
    };
    const far = ['#6A6C9E', '#4C5488', '#D9C3CC', '#8288B4'];
    const near = ['#525A90', '#353F70', '#F2D9D2', '#8C93C0'];
    [
      [20, 62, 60],
      [196, 80, 80],
      [330, 74, 70],
    ].forEach(([x, tall, wide]) => peak(x, 590, tall, wide, far));
    [
      [92, 97, 96],
      [262, 88, 84],
      [372, 97, 84],
    ].forEach(([x, tall, wide]) => peak(x, 604, tall, wide, near));
  });
  const cloudSea = [
    ['#8E8DB8', '#C9B2C6'],
    ['#A79CBF', '#E6C8C6'],
    ['#6A73A6', '#A9A3C4'],
  ].map(([low, high], i) =>
    layer(620, 190, (ctx, w, h) => {
      const roll = dice(61 + i);
      ctx.fillStyle = stage.gradient(ctx, 0, 0, 0, h, [
        [0, high],
        [0.6, low],
      ]);
      for (let x = 0; x < w; x += 16) {
        const [r, y] = [roll(13, 30), roll(34, 46)];
        // Drawn three times, one tile apart, so that a puff cut off at one edge continues at the
        // other and the rolling tile shows no seam.
        for (const shift of [-w, 0, w]) {
          ctx.beginPath();
          ctx.ellipse(x + shift, y, r * 1.5, r, 0, 0, 7);
          ctx.fill();
        }
      }
      ctx.fillRect(0, 44, w, h);
    }),
  );
  const stars = stage.stars(92, 60, 380);
  // All that stands along the road comes round after `long`.
  const long = 720;
  const wall = layer(long, 330, (ctx, w, h) => {
    hills(ctx, w, 250, 84, swell(37, 2, 6, 0.7), '#20274E', h);
    hills(ctx, w, 300, 60, swell(38, 3, 6, 0.7), '#171D40', h);
  });
  const roll = dice(83);
  const pine = (ctx, x, y, tall, colour) => {
    ctx.fillStyle = colour;
    ctx.beginPath();
    for (let i = 0; i < 5; i++) {
      const top = y - tall * (1 - i * 0.19);
      const wide = tall * (0.08 + i * 0.045);
      ctx.moveTo(x, top);
      ctx.lineTo(x + wide, top + tall * 0.27);
      ctx.lineTo(x - wide, top + tall * 0.27);
    }
    ctx.rect(x - tall * 0.018, y - tall * 0.1, tall * 0.036, tall * 0.1);
    ctx.fill();
  };
  const trees = Array.from({ length: 15 }, (_, i) => ({
    x: (i * long) / 15 + roll(-12, 12),
    tall: roll(46, 104),
  }));
  const near = Array.from({ length: 4 }, (_, i) => ({ x: i * 360 + roll(0, 90), tall: roll(120, 170) }));
  // `from` is a place along the truck in its own drawing units, scaled by `size` only when
  // painted. `times` is rounded because a spark has to make whole journeys in a loop.
  const sparks = Array.from({ length: 44 }, (_, i) => ({
    from: [490, 625, 1372, 1504, 1636][i % 5],
    phase: roll(),
    times: Math.round(roll(2, 4)),
    up: roll(-10, 10),
  }));

  return (ctx, t) => {
    put(ctx, back);
    stars(ctx, t, 0.7);
    stage.roll(ctx, cloudSea[0], 620 * part(t + 0.5), 562);
    stage.roll(ctx, cloudSea[1], 620 * t, 584);
    stage.roll(ctx, cloudSea[2], 1240 * t, 616);
    ctx.save();
    ctx.translate(...pivot);
    ctx.rotate(slope);
    const shift = part(t) * long;
    // Copies reach far to the left because the road starts left of the pivot: a shift of 300 puts
    // them at -1140, -420 and 300.
    for (const x of [shift - 2 * long, shift - long, shift]) {
      if (x < 420) put(ctx, wall, x, -248);
    }
    for (const { x, tall } of trees) {
      for (const at of [x + shift - 2 * long, x + shift - long, x + shift]) {
        if (at < -220 || at > 330) continue;
        ctx.save();
        ctx.translate(at, -6);
        // Takes the tilt back, so the trees stand upright while their feet follow the slope.
        ctx.rotate(-slope);
        pine(ctx, 0, 4, tall, '#0E1432');
        ctx.restore();
      }
    }
    // Rail, road and its dashes.
    fill(
      ctx,
      [
        [0, '#3B4270'],
        [0.05, '#262C55'],
        [0.4, '#161A3A'],
        [1, '#0A0C22'],
      ],
      -8,
      330,
      -260,
      700,
    );
    ctx.fillStyle = '#8C93BE';
    ctx.fillRect(-260, -22, 700, 3.4);
    ctx.fillStyle = '#565D8C';
    // 18 posts of 40 make 720 a loop, the same way the wall and trees go. The dashes below cover
    // 12 * 120 = 1440, as they are nearer.
    for (let x = -260 + part(t * 18) * 40; x < 440; x += 40) ctx.fillRect(x, -22, 3, 16);
    ctx.fillStyle = rgba('#F5EEDF', 0.65);
    for (let x = -300 + part(t * 12) * 120; x < 440; x += 120) ctx.fillRect(x, 34, 62, 3.4);
    ctx.fillRect(-260, 66, 700, 1.6);

    const bob = 0.4 * turn(t, 8) + 0.3 * turn(t, 13);
    const [x, y] = [-88, 14];
    ctx.fillStyle = rgba('#05071A', 0.6);
    ctx.beginPath();
    ctx.ellipse(x + 260, y + 1, 280, 5, 0, 0, 7);
    ctx.fill();
    truck.draw(ctx, x, y, t * 9.6, { bob });
    truck.lights(ctx, x, y + bob, { far: 170, head: 0.9 });
    // The wheels' work runs forward under the floor and up into the battery.
    const battery = [x + 313 * size, y - 212 * size];
    const beat = 0.6 + 0.4 * turn(t, 4);
    glow(ctx, ...battery, 64, '#2BFFB0', 0.5 + 0.3 * beat, 1.2);
    for (const { from, phase, times, up } of sparks) {
      const at = part(t * times + phase);
      // The first 72 percent of a journey runs along the floor, the rest climbs. At 0.86 a spark
      // has finished `along` and is half-way through `rise`.
      const along = clamp(at / 0.72);
      const rise = clamp((at - 0.72) / 0.28);
      const px = x + (from + (330 - from) * along) * size;
      // The height ends at 92 + 120 = 212 units, the height of the battery, and the random `up`
      // fades out on the way there.
      const py = y - (92 + up * (1 - rise) + 120 * rise) * size;
      // The root of the sine is 0 at both ends of the journey, which hides the jump back to the
      // wheel.
      glow(ctx, px, py, 9, '#39FBBE', Math.sin(Math.PI * at) ** 0.5);
    }
    for (const wheel of [138, 490, 625, 1372])
      glow(ctx, x + wheel * size, y - 52 * size, 26, '#2BFFB0', 0.45 * beat + 0.1);
    ctx.fillStyle = '#BFFFE6';
    for (let i = 0; i < 5; i++) {
      // The lowest bar leads and each one above follows 0.1 later, so the charge seems to climb
      // twice a loop.
      ctx.globalAlpha = clamp(Math.sin(Math.PI * part(t * 2 - i * 0.1)) * 1.3 - 0.2);
      ctx.fillRect(battery[0] - 9, battery[1] + 24 - i * 11, 18, 6);
    }
    ctx.globalAlpha = 1;
    ctx.restore();

    // Pines close to the eye fly past below.
    for (const { x: px, tall } of near) {
      // Four pines 360 apart fill a round of 1440, and 2880 is two rounds. Starting at -120 lets a
      // tree slide in from beyond the edge.
      const at = part((px + 2880 * t) / 1440) * 1440 - 120;
      if (at > 500) continue;
      // The feet follow the tilt by hand, since the rotation has ended: 838 at 190, and 0.17
      // higher for each step to the right.
      pine(ctx, at, 838 - (at - 190) * 0.17, tall * 0.8, '#060820');
    }
    fade(ctx, '#070920', [0.3, 0], 0, 470);
    fade(ctx, '#070920', [0, 0.7], 730, 812);
  };
}
