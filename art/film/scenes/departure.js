/*
 * Paints a truck driving left past a yard at dawn. The setup awaits the truck and prepares sky,
 * hills, halls, fence and road as layers, then returns a function that paints the moment t. A loop
 * is t going from 0 to 1, in which the rolled layers shift by whole tile widths, so its end meets
 * its beginning. Painting runs from back to front, and nearer layers move faster: 500, 800, 1280
 * and 1920 a loop.
 */
import { dice, part, rgba, swell, turn, width } from '../stage.js';
import { bird } from '../life.js';

/** Departure: out through the gate at the first light, past the guard, the lamps and the sleeping halls. */
export default async function departure(stage) {
  const { layer, put, fill, fade, glow, hills, roll } = stage;
  const ground = 704;
  const truck = await stage.truck('semi', 0.35, { accent: '#2468F2', night: '#14204A', dim: 0.42 });
  const sky = layer(width, 812, (ctx) => {
    fill(ctx, [
      [0, '#071426'],
      [0.25, '#0C2440'],
      [0.46, '#1C4660'],
      [0.6, '#4F6072'],
      [0.675, '#D08D76'],
      [0.74, '#FFC58C'],
    ]);
    const streak = dice(3);
    for (let i = 0; i < 16; i++) {
      const y = streak(330, 580);
      glow(ctx, streak(0, width), y, streak(50, 130), y > 505 ? '#FFB08A' : '#3E6377', 0.3, 0.06);
    }
  });
  const far = layer(500, 130, (ctx, w, h) => {
    hills(ctx, w, 78, 60, swell(2, 1), '#5E6680', h);
    hills(ctx, w, 96, 40, swell(7, 2), '#414B6B', h);
  });
  const halls = layer(800, 220, (ctx, w, h) => {
    const dark = '#1C2747';
    const hall = (x, wide, tall, lit) => {
      ctx.fillStyle = dark;
      ctx.fillRect(x, h - tall, wide, tall);
      ctx.fillStyle = '#2A3760';
      ctx.fillRect(x - 3, h - tall, wide + 6, 5);
      // The 34 keeps the last window inside the wall: a hall 210 wide gets i = 0 to 5, since 5 *
      // 30 + 34 = 184 fits and 214 does not.
      for (let i = 0; i * 30 + 34 < wide; i++) {
        ctx.fillStyle = lit.includes(i) ? '#FFC98A' : '#33406A';
        ctx.fillRect(x + 12 + i * 30, h - tall + 18, 18, 10);
        ctx.fillRect(x + 12 + i * 30, h - tall + 38, 18, 10);
      }
    };
    hall(20, 210, 128, [1, 4]);
    hall(250, 130, 176, [0, 2]);
    hall(430, 250, 112, [3, 6]);
    ctx.fillStyle = dark;
    ctx.fillRect(700, h - 196, 16, 196);
    ctx.fillRect(728, h - 150, 52, 150);
    ctx.fillStyle = '#FF6B57';
    ctx.fillRect(705, h - 198, 6, 3);
  });
  // The fence with its lamps, and the gate once in a loop.
  const lampsEvery = 320;
  const near = layer(1280, 290, (ctx, w, h) => {
    ctx.strokeStyle = '#131C3A';
    ctx.lineWidth = 1.6;
    ctx.beginPath();
    for (let x = 0; x < w; x += 16) {
      // Keeps the gateway open: posts from x = 144 to 320 are left out, while the rail begun at
      // 128 still reaches 144.
      if (x > 130 && x < 330) continue;
      ctx.moveTo(x, h - 6);
      ctx.lineTo(x, h - 74);
      ctx.moveTo(x, h - 66);
      ctx.lineTo(x + 16, h - 66);
      ctx.moveTo(x, h - 18);
      ctx.lineTo(x + 16, h - 18);
    }
    ctx.stroke();
    // Lamps at 60, 380, 700 and 1020. The next would be 1340, which is 60 in the following tile,
    // so 1280 has to stay a multiple of lampsEvery.
    for (let x = 60; x < w; x += lampsEvery) stage.post(ctx, x + 26, h, 262, '#0E1630', 26);
    // The booth, its window, the lifted barrier.
    ctx.fillStyle = '#16203F';
    ctx.fillRect(254, h - 176, 62, 176);
    ctx.fillStyle = '#2468F2';
    ctx.fillRect(246, h - 184, 78, 10);
    fill(
      ctx,
      [
        [0, '#FFE0A6'],
        [1, '#F0A55C'],
      ],
      h - 164,
      h - 112,
      262,
      46,
    );
    ctx.fillStyle = '#3A2A3A';
    ctx.beginPath();
    ctx.arc(284, h - 136, 8, 0, 7);
    ctx.roundRect(270, h - 128, 28, 18, 8);
    ctx.fill();
    ctx.save();
    ctx.translate(236, h - 70);
    // About 70 degrees upwards around the hinge, which the translation has made the origin.
    ctx.rotate(-1.22);
    for (let i = 0; i < 6; i++) {
      ctx.fillStyle = i % 2 ? '#F4F7FB' : '#F45757';
      ctx.fillRect(i * 17, -3, 17, 6);
    }
    ctx.restore();
    ctx.fillStyle = '#E9EEF5';
    ctx.fillRect(229, h - 84, 14, 84);
    ctx.fillStyle = '#F45757';
    ctx.fillRect(229, h - 70, 14, 9);
  });
  const road = layer(320, 140, (ctx, w, h) => {
    fill(
      ctx,
      [
        [0, '#3A4262'],
        [0.08, '#2A3152'],
        [1, '#0D1226'],
      ],
      0,
      h,
      0,
      w,
    );
    ctx.fillStyle = rgba('#E9D9C4', 0.5);
    ctx.fillRect(0, 8, w, 1.5);
    ctx.fillStyle = rgba('#FFFFFF', 0.6);
    for (let x = 10; x < w; x += 160) ctx.fillRect(x, 62, 84, 4);
  });
  const flock = dice(21);
  // A wedge with its tip at i = 3, where the height offset is 0 before the dice; the bird at i = 8
  // hangs 35 lower.
  const birds = Array.from({ length: 9 }, (_, i) => [
    i * 13 + flock(0, 8),
    Math.abs(i - 3) * 7 + flock(0, 5),
    flock(),
  ]);

  return (ctx, t) => {
    put(ctx, sky);
    glow(ctx, 40, 590, 190, '#FFD9A0', 0.7, 0.5);
    // The flock ends 170 beyond the left edge. Its last bird trails by at most 112, so the jump
    // back to the right happens out of sight.
    birds.forEach(([x, y, beat]) =>
      bird(
        ctx,
        width + 30 - (width + 200) * part(t + 0.35) + x,
        428 + y - 40 * part(t + 0.35),
        5,
        t * 14 + beat,
        '#0B1A30',
      ),
    );
    roll(ctx, far, 500 * t, 520);
    roll(ctx, halls, 800 * part(t + 0.1), 456);
    fade(ctx, '#F2A67E', [0, 0.4], 560, 676);
    // Used for the fence and for both lamp loops below; a separate offset would part the light
    // from its posts.
    const passed = 1280 * part(t + 0.03);
    roll(ctx, near, passed, 386);
    for (let x = 60; x < 1280; x += lampsEvery) {
      // Adding 100 before the remainder and taking it off after lets a lamp enter from -100
      // instead of appearing at 0: x = 1020 with passed = 200 gives -60.
      const at = ((x + passed + 100) % 1280) - 100;
      if (at > width + 100) continue;
      glow(ctx, at, 418, 34, '#A8875E', 0.5);
      stage.beam(ctx, at, 418, 290, 0.25, 0.11, '#C99A62', 0.2);
    }
    roll(ctx, road, 1920 * t, 676);
    // Goes to the body and to its lights alike, while the shadow stays on the ground.
    const bob = 0.5 * turn(t, 7) + 0.3 * turn(t, 11);
    ctx.fillStyle = rgba('#060A18', 0.6);
    ctx.beginPath();
    ctx.ellipse(330, ground + 1, 300, 6, 0, 0, 7);
    ctx.fill();
    truck.draw(ctx, 74, ground, t * 8.4, { bob });
    truck.lights(ctx, 74, ground + bob, { far: 200 });
    // Each lamp slides over the trailer as it passes.
    for (let x = 60; x < 1280; x += lampsEvery) {
      const at = ((x + passed + 100) % 1280) - 100;
      if (at > 90 && at < width + 100) glow(ctx, at, 566, 70, '#FFC98A', 0.34, 0.5);
    }
    fade(ctx, '#0D1226', [0, 0.8], 716, 812);
  };
}
