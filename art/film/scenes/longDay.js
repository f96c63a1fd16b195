/*
 * Paints a harbour through a whole day in one loop. Time steers it in two ways: `between` blends
 * lists of four colours for evening, night, morning and noon, and `dark` is a single number that
 * dims or lights stars, lamps and shades. The setup loads two trucks and prepares containers and
 * clouds; the returned function paints back to front. The sea comes after sun and moon, so they
 * sink behind it, and the quay comes after the feet of the cranes.
 */
import { blend, bump, clamp, dice, part, rgba, turn, width } from '../stage.js';

/** A long day at the port: sun and moon go round, the cranes lift and lower, truck after truck takes its load. */
export default async function longDay(stage) {
  const { layer, put, fill, fade, glow } = stage;
  const [sea, ground] = [606, 700];
  const looks = { night: '#10142E', dim: 0.34 };
  // The results keep the order of the list, and the index later sets the two trucks half a loop
  // apart.
  const trucks = await Promise.all([
    stage.truck('semi', 0.19, { ...looks, accent: '#FFA100' }),
    stage.truck('hydrogenSemi', 0.19, { ...looks, accent: '#14CC8F' }),
  ]);

  // Evening, night, morning, noon: the sky from its top to the sea.
  const skies = [
    ['#1A1538', '#3E2350', '#6E3050', '#F08A4A'],
    ['#04071A', '#0A1230', '#142148', '#24355F'],
    ['#14244A', '#30396A', '#6B4A6E', '#F0A878'],
    ['#123A66', '#1E5280', '#33698F', '#D2ECF0'],
  ];
  // Finds which quarter of the day it is and how far it has gone. The cosine makes the change
  // start and end softly: t = 0.3 is 1.2 quarters, so `from` is 1 and `share` about 0.1, still
  // mostly night.
  const moment = (t) => {
    const at = part(t) * 4;
    const from = Math.floor(at);
    const share = (1 - Math.cos((at - from) * Math.PI)) / 2;
    return { from, share };
  };
  // Lists must hold four colours in the order of `skies`. The remainder leads from noon back to
  // evening, which closes the loop.
  const between = (t, colours) => {
    const { from, share } = moment(t);
    return blend(colours[from], colours[(from + 1) % 4], share);
  };

  // Drawn around its foot and scaled as a whole, lines included. Other numbers below depend on
  // this shape: at size 0.95 the boom is at about 640 - 139 = 501, where the cables of the load
  // begin.
  const crane = (ctx, x, size, colour) => {
    ctx.save();
    ctx.translate(x, sea + 34);
    ctx.scale(size, size);
    ctx.strokeStyle = ctx.fillStyle = colour;
    ctx.lineWidth = 6;
    ctx.lineCap = 'round';
    ctx.beginPath();
    for (const leg of [-34, 34]) {
      ctx.moveTo(leg * 1.15, 0);
      ctx.lineTo(leg, -150);
    }
    ctx.moveTo(-36, -64);
    ctx.lineTo(36, -64);
    ctx.moveTo(-150, -146);
    ctx.lineTo(92, -146);
    ctx.moveTo(-20, -148);
    ctx.lineTo(6, -212);
    ctx.lineTo(34, -148);
    ctx.stroke();
    ctx.lineWidth = 2;
    ctx.beginPath();
    ctx.moveTo(-148, -148);
    ctx.lineTo(6, -212);
    ctx.lineTo(90, -148);
    ctx.moveTo(-38, -4);
    ctx.lineTo(34, -64);
    ctx.moveTo(38, -4);
    ctx.lineTo(-34, -64);
    ctx.stroke();
    ctx.fillRect(44, -166, 40, 20);
    ctx.restore();
  };
  const boxes = ['#B4543C', '#2F6FB5', '#2E8C72', '#C98A35', '#5A5F86'];
  const stack = layer(width, 120, (ctx, w, h) => {
    const roll = dice(18);
    for (let x = -16; x < w; x += 62) {
      // Two columns, at 108 and 170, are kept one box high; the others get one to three.
      const tall = x > 90 && x < 210 ? 1 : Math.floor(roll(1, 4));
      for (let i = 0; i < tall; i++) {
        const [left, top] = [x + roll(-2, 2), h - 24 * (i + 1)];
        // The 5 is the number of colours in `boxes` and has to change with it.
        ctx.fillStyle = boxes[Math.floor(roll(0, 5))];
        ctx.fillRect(left, top, 58, 23);
        ctx.fillStyle = rgba('#0B1024', 0.28);
        for (let rib = 4; rib < 56; rib += 6) ctx.fillRect(left + rib, top + 2, 2, 19);
        ctx.fillStyle = rgba('#FFFFFF', 0.2);
        ctx.fillRect(left, top, 58, 2);
      }
    }
  });
  const stars = stage.stars(70, 120, 520, '#4A5268');
  const clouds = layer(560, 330, (ctx, w) => {
    const roll = dice(41);
    for (let i = 0; i < 34; i++) {
      const [x, y, r] = [roll(0, w), roll(60, 300), roll(30, 90)];
      // Repeated one tile to either side, so clouds crossing an edge go on at the other and the
      // roll shows no seam.
      for (const shift of [-w, 0, w]) glow(ctx, x + shift, y, r, '#FFFFFF', 0.16, 0.11);
    }
  });

  return (ctx, t) => {
    // 1 around t = 0.25, when the night colours are pure, and 0 at 0.75, at noon. The factor 1.15
    // with the clamp keeps full darkness for a while instead of an instant.
    const dark = clamp(1.15 * (0.5 + 0.5 * Math.cos(2 * Math.PI * (t - 0.25))));
    // Takes the colour at the same height from all four skies and blends those, from the top band
    // to the one at the horizon.
    const [a, b, c, d] = [0, 1, 2, 3].map((i) =>
      between(
        t,
        skies.map((sky) => sky[i]),
      ),
    );
    fill(
      ctx,
      [
        [0, a],
        [0.42, b],
        [0.61, c],
        [0.745, d],
        [0.75, d],
      ],
      0,
      812,
    );
    // Stars stay out until `dark` passes 0.375.
    stars(ctx, t, clamp(dark * 1.6 - 0.6));
    ctx.globalAlpha = 0.5;
    stage.roll(ctx, clouds, 1120 * t, 210);
    ctx.globalAlpha = 1;
    // The sun sets at t = 0.06, the moon half a loop later.
    const paths = [
      ['#FFE3A3', '#FF9A4A', part(t + 0.44), 25],
      ['#EDEBDD', '#8FA6D8', part(t + 0.94), 15],
    ];
    for (const [colour, air, at, r] of paths) {
      const across = at / 0.5;
      // Half a loop is the way across the sky. The extra tenth lets the disc leave fully before it
      // is dropped.
      if (across > 1.1) continue;
      // Goes from right to left, beginning and ending 26 below the sea line and 78 above it at the
      // highest.
      const [x, y] = [width + 26 - (width + 52) * across, sea + 26 - 104 * Math.sin(Math.PI * clamp(across))];
      glow(ctx, x, y, r * 4.4, air, 0.7, 0.8);
      ctx.fillStyle = colour;
      ctx.beginPath();
      ctx.arc(x, y, r, 0, 7);
      ctx.fill();
    }
    const deep = between(t, ['#3A2444', '#0A1430', '#3B3A5E', '#1F5677']);
    fill(
      ctx,
      [
        [0, blend(d, deep, 0.45)],
        [1, deep],
      ],
      sea,
      652,
    );
    ctx.fillStyle = rgba('#FFE9C8', 0.35);
    for (let i = 0; i < 40; i++) {
      const share = 0.5 + 0.5 * turn(t, 2 + (i % 4), i * 0.37);
      ctx.fillRect((i * 97.3) % width, sea + 3 + ((i * 13.7) % 36), 16 * share, 1);
    }
    // A ship leaves, another one comes.
    const hull = between(t, ['#2A1A38', '#0A1024', '#2A2A4C', '#1B3A58']);
    // Starts at 420 and ends at -140. The hull is 118 long, so the ship has left the picture
    // before it jumps back.
    const ship = 420 - 560 * part(t + 0.4);
    ctx.fillStyle = hull;
    ctx.beginPath();
    ctx.moveTo(ship, sea - 2);
    ctx.lineTo(ship + 118, sea - 2);
    ctx.lineTo(ship + 112, sea + 9);
    ctx.lineTo(ship + 12, sea + 9);
    ctx.fill();
    for (let i = 0; i < 9; i++) ctx.fillRect(ship + 14 + i * 9, sea - 10 - 4 * (i % 3), 8, 12);
    ctx.fillRect(ship + 98, sea - 24, 13, 24);

    const steel = between(t, ['#2B1836', '#0C132B', '#2C2947', '#17344F']);
    const near = between(t, ['#1C1029', '#080D20', '#1E1D38', '#10273E']);
    crane(ctx, 300, 0.62, steel);
    crane(ctx, 128, 0.95, near);
    // The load under the near crane goes up, across and down.
    const lift = bump(part(t * 2 + 0.2), 0.34);
    // Counted to the left from the near crane at 128. The lift and this movement both run twice a
    // loop, but a quarter of a round apart.
    const along = 22 + 66 * bump(part(t * 2 + 0.45), 0.4);
    const [lx, ly] = [128 - along, 522 + 74 * (1 - lift)];
    ctx.strokeStyle = near;
    ctx.lineWidth = 1;
    ctx.beginPath();
    for (const side of [-8, 8]) {
      ctx.moveTo(lx + side, 502);
      ctx.lineTo(lx + side * 2.4, ly);
    }
    ctx.stroke();
    ctx.fillStyle = blend('#C98A35', near, 0.35 + 0.4 * dark);
    ctx.fillRect(lx - 25, ly, 50, 18);
    // Warning lights at the tops of the cranes: 640 - 212 * 0.95 is about 438, and 640 - 212 *
    // 0.62 about 508. They need to follow when a crane is moved or scaled.
    for (const [x, y] of [
      [128, 438],
      [300, 508],
    ])
      glow(ctx, x + 5, y, 14, '#E0503C', (0.3 + 0.3 * turn(t, 8)) * dark);

    const quay = between(t, ['#4A3040', '#161C36', '#4A4258', '#4E6A78']);
    fill(
      ctx,
      [
        [0, quay],
        [1, blend(quay, '#070A18', 0.72)],
      ],
      640,
      812,
    );
    put(ctx, stack, 0, 546);
    // Covers the lower part of the containers with the near colour, more strongly at night, so
    // they sink into the dark.
    fade(ctx, near, [0.25 + 0.4 * dark, 0.35 + 0.35 * dark], 590, 666);
    for (const x of [36, 214, 350]) {
      glow(ctx, x, 590, 60, '#FFD9A0', 0.75 * dark);
      glow(ctx, x, 676, 92, '#FFC777', 0.4 * dark, 0.2);
    }
    // Shadows turn with the sun.
    const slant = 60 * Math.cos(2 * Math.PI * part(t + 0.44));
    trucks.forEach((truck, i) => {
      // Each truck covers 800 to the left in a loop, and the two are 400 apart.
      const x = 400 - 800 * part(t + i * 0.5 + 0.43);
      ctx.fillStyle = rgba('#080A18', 0.45);
      ctx.beginPath();
      ctx.moveTo(x + 6, ground);
      ctx.lineTo(x + truck.long, ground);
      ctx.lineTo(x + truck.long + slant * 0.5, ground + 16);
      ctx.lineTo(x + slant * 0.5, ground + 16);
      ctx.fill();
      truck.draw(ctx, x, ground, t * 16);
      // By day the lamps keep a small rest of light, 0.15 and 0.2, and reach full strength when
      // `dark` is 1.
      truck.lights(ctx, x, ground, { head: 0.15 + 0.85 * dark, far: 150, amber: 0.2 + 0.8 * dark });
    });
    ctx.fillStyle = rgba('#F4D27A', 0.45);
    // These marks do not depend on t: here the view stands still and the trucks move.
    for (let x = 0; x < width; x += 46) ctx.fillRect(x, 724, 28, 2.4);
    fade(ctx, near, [0, 0.7], 730, 812);
  };
}
