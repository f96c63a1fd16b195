/*
 * Paints a drive seen from behind a trailer. Things beside the road have a sideways place, a
 * height and a depth, and dividing by the depth brings them onto the canvas. The setup prepares
 * the trailer, the sky and the road surface; the returned function adds whatever moves at the
 * moment t. Rows of dashes, posts, lamps and the bridge share one helper, and the trailer comes
 * after them so that nothing on the road covers it.
 */
import { clamp, dice, mix, part, rgba, swell, turn, width } from '../stage.js';

/** The highway: behind the trailer, towards the light at the end of the road. */
export default async function highway(stage) {
  const { layer, put, fill, fade, glow, hills } = stage;
  // The vanishing point, and the height of the eye above the road. At depth 1 the road lies at 530
  // + 286 = 816, at depth 40 at about 537. Anything exactly 286 high stays on the horizon at any
  // depth.
  const [centre, horizon, eye] = [172, 530, 286];
  // Depth 1 stands at the lower edge, far things at 40.
  const at = (x, up, depth) => [centre + x / depth, horizon + (eye - up) / depth];

  const rear = stage.tint(
    await stage.drawn(
      '<use href="#trailer-rear"/>',
      [-132, 8, 264, 394],
      150,
      '--paint: #F4F7FB; --accent: #2468F2',
    ),
    '#1B1238',
    0.34,
    0.62,
  );
  const back = layer(width, 812, (ctx) => {
    fill(ctx, [
      [0, '#0A0B26'],
      [0.3, '#1B1446'],
      [0.48, '#41215E'],
      [0.595, '#6A2C58'],
      [0.636, '#E06A48'],
      [0.655, '#FFC070'],
    ]);
    const streak = dice(8);
    for (let i = 0; i < 26; i++) {
      const y = streak(250, 526);
      glow(ctx, streak(-20, width + 20), y, streak(40, 150), y > 508 ? '#FF9A62' : '#6B2F5E', 0.34, 0.05);
    }
    hills(ctx, width, 537, 60, (x) => swell(12, 2)(x) * 0.6 + Math.abs(x - 0.46) * 2.6 - 0.9, '#6A2D55');
    hills(ctx, width, 541, 40, (x) => swell(17, 3)(x) * 0.6 + Math.abs(x - 0.46) * 2.8 - 1.1, '#3F1F4C');
  });
  const ground = layer(width, 812 - horizon, (ctx, w, h) => {
    fill(
      ctx,
      [
        [0, '#8A4450'],
        [0.05, '#4A2A4C'],
        [0.4, '#241A3C'],
        [1, '#120E24'],
      ],
      0,
      h,
    );
    // The same projection without the horizon, because this layer is later put with its top at the
    // horizon.
    const edge = (x, depth) => [centre + x / depth, eye / depth];
    ctx.beginPath();
    ctx.moveTo(...edge(-330, 60));
    ctx.lineTo(...edge(-330, 0.9));
    ctx.lineTo(...edge(300, 0.9));
    ctx.lineTo(...edge(300, 60));
    ctx.fillStyle = stage.gradient(ctx, 0, 0, 0, h, [
      [0, '#FFB070'],
      [0.05, '#8A5560'],
      [0.3, '#3D2E50'],
      [1, '#1C1730'],
    ]);
    ctx.fill();
  });

  // A flat band between two depths. Both ends are divided by their own depth, so a band 6 wide
  // measures 7.5 at depth 0.8 and 0.14 at depth 44.
  const strip = (ctx, x, wide, from, to, colour, up = 0) => {
    ctx.fillStyle = colour;
    ctx.beginPath();
    ctx.moveTo(...at(x - wide / 2, up, from));
    ctx.lineTo(...at(x + wide / 2, up, from));
    ctx.lineTo(...at(x + wide / 2, up, to));
    ctx.lineTo(...at(x - wide / 2, up, to));
    ctx.fill();
  };
  /** What stands along the road every `gap`, the furthest first; all of it comes nearer by whole gaps. */
  const along = (t, gap, gaps, draw, last = 44) => {
    // With a gap of 3 and half a gap gone, the nearest stands at 1.5 and the furthest at 46.5.
    // `gaps` has to be whole for the loop to close, and gap * gaps is 66 for each row here, which
    // gives them one common speed.
    for (let i = Math.ceil(last / gap); i >= 0; i--) draw((i + 1 - part(t * gaps)) * gap);
  };
  // 0 up to depth 2 and 1 from depth 36 on; it thins the dashes from 0.75 towards 0.2.
  const haze = (depth) => clamp((depth - 2) / 34);

  return (ctx, t) => {
    put(ctx, back);
    glow(ctx, centre, horizon + 2, 150, '#FFD08A', 0.9, 0.22);
    put(ctx, ground, 0, horizon);
    along(t, 3, 22, (depth) => {
      // The nearest item comes close to depth 0, where the division would blow it up, so each row
      // stops drawing shortly before.
      if (depth < 0.75) return;
      strip(ctx, -12, 7, depth, depth + 1.15, rgba('#FFE9D6', mix(0.75, 0.2, haze(depth))));
    });
    for (const x of [-322, 290]) strip(ctx, x, 6, 0.8, 44, rgba('#FFDCC0', 0.5));
    for (const x of [-360, 338]) strip(ctx, x, 9, 0.7, 44, rgba('#C98A8A', 0.55), 62);
    along(t, 2, 33, (depth) => {
      if (depth < 0.6) return;
      for (const x of [-360, 338]) {
        const [px, py] = at(x, 62, depth);
        ctx.fillStyle = '#2A1A36';
        // The top is projected at height 62 and the post is 62 / depth long, so its foot lands
        // exactly on the road.
        ctx.fillRect(px - 3 / depth, py, 6 / depth, 62 / depth);
        ctx.fillStyle = x < 0 ? '#FFC070' : '#FFE9D6';
        ctx.fillRect(px - 4 / depth, py - 12 / depth, 8 / depth, 12 / depth);
      }
    });
    // Lamp posts and, once in a loop, a bridge pass overhead.
    along(
      t,
      11,
      6,
      (depth) => {
        if (depth < 0.4) return;
        for (const side of [-1, 1]) {
          const [px, py] = at(side * 420, 0, depth);
          const [tx, ty] = at(side * 420, 1250, depth);
          ctx.strokeStyle = '#170F2B';
          ctx.lineWidth = 13 / depth;
          ctx.beginPath();
          ctx.moveTo(px, py);
          ctx.lineTo(tx, ty);
          // `side` turns the arm inwards over the road on both sides.
          ctx.lineTo(tx - (side * 190) / depth, ty - 30 / depth);
          ctx.stroke();
        }
      },
      33,
    );
    along(
      t,
      66,
      1,
      (depth) => {
        // Rows are 66 apart, so the second bridge is at 66 or beyond and this limit drops it; a
        // single one is seen in a loop.
        if (depth < 0.34 || depth > 60) return;
        const [, top] = at(0, 1180, depth);
        const [, bottom] = at(0, 980, depth);
        ctx.fillStyle = '#1B1230';
        ctx.fillRect(0, top, width, bottom - top);
        ctx.fillStyle = '#3A2148';
        ctx.fillRect(0, bottom - 26 / depth, width, 26 / depth);
        for (const x of [-560, 500]) {
          const [px, py] = at(x, 980, depth);
          ctx.fillStyle = '#1B1230';
          ctx.fillRect(px, py, 70 / depth, 980 / depth);
        }
      },
      66,
    );
    // Others come the other way.
    for (const [times, phase] of [
      [2, 0.1],
      [2, 0.46],
      [1, 0.8],
    ]) {
      // Runs from 40.7 down to 0.7. The power shortens the far part: half-way the depth is already
      // about 13.9, not 20.7.
      const depth = 40 * (1 - part(t * times + phase)) ** 1.6 + 0.7;
      for (const x of [-268, -196]) {
        const [px, py] = at(x, 70, depth);
        glow(ctx, px, py, 12 + 60 / depth, '#FFF3DC', clamp(1.2 - depth / 44));
        glow(ctx, px, py + 90 / depth, 10 + 50 / depth, '#FFD9A0', 0.3 * clamp(1.2 - depth / 44), 2.4);
      }
    }
    // Only the trailer gets the sway in height; its shadow keeps 738, so the body seems to move on
    // its springs.
    const [x, y] = [226 + 1.6 * turn(t, 1) + 0.5 * turn(t, 5), 738 + 0.6 * turn(t, 9) + 0.4 * turn(t, 14)];
    ctx.fillStyle = rgba('#0A0718', 0.75);
    ctx.beginPath();
    ctx.ellipse(x, 738, 84, 9, 0, 0, 7);
    ctx.fill();
    put(ctx, rear, x - rear.w / 2, y - rear.h);
    // Turns units of the trailer's drawing, 264 wide, into canvas pixels at 150 wide, so the lamps
    // sit on the picture.
    const size = 150 / 264;
    for (const side of [-1, 1]) {
      glow(ctx, x + side * 100 * size, y - 98 * size, 46, '#FF3B30', 0.85);
      glow(ctx, x + side * 92 * size, y - 378 * size, 16, '#FF3B30', 0.8);
      glow(ctx, x + side * 100 * size, y + 22, 44, '#FF3B30', 0.28, 0.9);
    }
    fade(ctx, '#120E24', [0, 0.75], 740, 812);
  };
}
