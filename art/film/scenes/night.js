/*
 * Paints a looping picture whose water reflects its own upper part. Trucks, sky, ridges and bridge
 * are prepared once; the returned function then draws a frame for t. It composes what stands above
 * the waterline on a canvas of its own, copies that to the target and hands the same canvas to the
 * mirror, so whatever should be reflected must be drawn there first. Sparkles, boat and reeds go
 * straight to the target afterwards.
 */
import { clamp, dice, part, rgba, swell, turn, width } from '../stage.js';

/** The night: trucks cross a bridge before the rising moon, and the water under it keeps their lights. */
export default async function night(stage) {
  const { layer, put, fill, glow, hills } = stage;
  // Heights of the road and of the waterline. Tower and piers run on to 648, and the canvas for
  // the upper part, 632 high, cuts them off at the water.
  const [deck, water] = [586, 632];
  const moon = [246, 541, 33];
  const looks = { night: '#0A1230', dim: 0.46 };
  const trucks = await Promise.all([
    stage.truck('semi', 0.092, { ...looks, accent: '#14CC8F' }),
    stage.truck('cargo', 0.092, { ...looks, accent: '#FFA100' }),
  ]);

  const sky = layer(width, 812, (ctx) => {
    fill(ctx, [
      [0, '#04060F'],
      [0.35, '#081026'],
      [0.6, '#13234A'],
      [0.74, '#2F4A78'],
      [0.78, '#44618C'],
    ]);
    // The milky way rises from the mountains.
    const dust = dice(31);
    ctx.save();
    ctx.translate(90, 300);
    ctx.rotate(-0.95);
    for (let i = 0; i < 60; i++) {
      glow(
        ctx,
        dust(-330, 330),
        dust(-1, 1) * dust(0, 46),
        dust(20, 60),
        i % 3 ? '#33457E' : '#4B3F74',
        0.12,
        0.5,
      );
    }
    ctx.restore();
  });
  const ridges = layer(width, 812, (ctx) => {
    hills(ctx, width, 618, 92, swell(15, 1), '#26406B', 640);
    glow(ctx, moon[0], 610, 150, '#7F9CC8', 0.35, 0.16);
    hills(ctx, width, 630, 60, swell(23, 2), '#14264A', 640);
    const lit = dice(5);
    ctx.fillStyle = '#FFCB85';
    for (let i = 0; i < 26; i++) ctx.fillRect(lit(10, 150), 622 + lit(0, 7), 1.4, 1.1);
  });
  const bridge = layer(width, 812, (ctx) => {
    const tower = 104;
    ctx.strokeStyle = '#4A5B85';
    ctx.lineWidth = 0.7;
    ctx.beginPath();
    for (let i = 1; i <= 13; i++) {
      for (const side of [-1, 1]) {
        ctx.moveTo(tower, 404 + i * 7);
        ctx.lineTo(tower + side * i * 21, deck);
      }
    }
    ctx.stroke();
    ctx.fillStyle = '#0B142C';
    ctx.beginPath();
    ctx.moveTo(tower - 3, 392);
    ctx.lineTo(tower + 3, 392);
    ctx.lineTo(tower + 9, 648);
    ctx.lineTo(tower - 9, 648);
    ctx.fill();
    for (const x of [246, 356]) ctx.fillRect(x - 5, deck, 10, 62);
    fill(
      ctx,
      [
        [0, '#52648F'],
        [0.16, '#1A2748'],
        [1, '#0A1228'],
      ],
      deck,
      deck + 11,
    );
    ctx.fillStyle = '#FFD9A0';
    for (let x = 8; x < width; x += 22) ctx.fillRect(x, deck + 2, 2, 1.6);
  });
  const stars = stage.stars(44, 170, 500, '#808998');
  // Sized in device pixels, because the mirror finds its rows by height times scale.
  const above = new OffscreenCanvas(width * stage.scale, water * stage.scale);
  const upper = above.getContext('2d');

  // Sparkles and reeds share this dice, so another number of sparkles also moves every reed.
  const roll = dice(77);
  // The power gathers the sparkles near the waterline. At y = 0 they lie within 12 points of the
  // moon's middle and are 3 wide; near y = 1 within 58, and 16 wide.
  const sparkles = Array.from({ length: 74 }, () => {
    const y = roll() ** 1.4;
    return {
      x: roll(-1, 1) * (12 + 46 * y),
      y: water + 5 + 150 * y,
      wide: 3 + 13 * y,
      times: Math.round(roll(2, 6)),
      phase: roll(),
    };
  });
  const reeds = Array.from({ length: 46 }, (_, i) => ({
    x: i < 30 ? roll(-8, 120) : roll(300, 384),
    tall: roll(30, 104) * (i < 30 ? 1 : 0.7),
    phase: roll(),
    tip: roll() > 0.6,
  }));

  // A truck goes from x 400 to -170 and jumps back. The semi is 1764 * 0.092 = 162 points long, so
  // its body is out of view at both ends.
  const passing = (t) => [
    [trucks[0], 400 - 570 * part(t + 0.42)],
    [trucks[1], 400 - 570 * part(t + 0.9)],
  ];

  return (ctx, t) => {
    // Replaces the scale of the last frame; a plain scale() would multiply with it.
    upper.setTransform(stage.scale, 0, 0, stage.scale, 0, 0);
    // The sky is opaque and covers the canvas, so nothing of the last frame needs clearing.
    put(upper, sky);
    stars(upper, t);
    // Below 1 only while t runs from 0.3 to 0.39; the sine brings the streak in and out, brightest
    // at 0.345.
    const fall = part(t + 0.7) / 0.09;
    if (fall < 1) {
      upper.strokeStyle = rgba('#5C667A', Math.sin(fall * Math.PI));
      upper.lineWidth = 1.2;
      upper.beginPath();
      upper.moveTo(300 - 90 * fall, 110 + 42 * fall);
      upper.lineTo(326 - 90 * fall, 98 + 42 * fall);
      upper.stroke();
    }
    glow(upper, moon[0], moon[1], 150, '#9DB4DA', 0.42, 0.62);
    upper.fillStyle = '#F3EBD3';
    upper.beginPath();
    upper.arc(...moon, 0, 7);
    upper.fill();
    upper.fillStyle = rgba('#CDBF9F', 0.6);
    for (const [x, y, r] of [
      [-10, -8, 8],
      [9, 5, 10],
      [-4, 15, 5],
      [13, -16, 5],
    ]) {
      upper.beginPath();
      upper.arc(moon[0] + x, moon[1] + y, r, 0, 7);
      upper.fill();
    }
    put(upper, ridges);
    // Cars on the far lane.
    for (let i = 0; i < 5; i++) {
      // Drawn before the bridge, so that the deck hides the lower part of each light.
      const x = -20 + 420 * part(t * 2 + i * 0.23);
      glow(upper, x, deck - 2, 9, '#FF6A55', 0.8);
    }
    put(upper, bridge);
    glow(upper, 104, 391, 14, '#C0392F', 0.28 + 0.28 * turn(t, 4));
    for (const [truck, x] of passing(t)) {
      truck.draw(upper, x, deck + 1, t * 20);
      truck.lights(upper, x, deck + 1, { far: 90 });
    }
    ctx.drawImage(above, 0, 0, width, water);

    // The water: what is above, upside down, with its ripples.
    stage.mirror(ctx, above, water, t, { deep: 180 });
    fill(
      ctx,
      [
        [0, rgba('#0A1838', 0.25)],
        [0.5, rgba('#071129', 0.55)],
        [1, rgba('#040915', 0.92)],
      ],
      water,
      812,
    );
    ctx.fillStyle = '#FBE9C4';
    for (const { x, y, wide, times, phase } of sparkles) {
      // Without the clamp the value would fall to -0.2, which a canvas ignores, and the sparkle
      // would keep the strength of the one before it.
      ctx.globalAlpha = clamp(0.35 + 0.55 * turn(t, times, phase));
      ctx.fillRect(moon[0] + x - wide / 2, y, wide, 1.3);
    }
    ctx.globalAlpha = 1;

    // An angler in his boat.
    const [bx, by] = [286, 716 + 1.6 * turn(t, 2)];
    ctx.save();
    ctx.translate(bx, by);
    ctx.rotate(0.022 * turn(t, 2, 0.2));
    ctx.fillStyle = '#050A18';
    ctx.beginPath();
    ctx.moveTo(-36, -5);
    ctx.quadraticCurveTo(0, 4, 38, -8);
    ctx.quadraticCurveTo(26, 8, 0, 8);
    ctx.quadraticCurveTo(-26, 8, -36, -5);
    ctx.roundRect(4, -21, 10, 20, 4);
    ctx.arc(8, -25, 4.6, 0, 7);
    ctx.moveTo(-3, -26);
    ctx.lineTo(8, -34);
    ctx.lineTo(19, -26);
    ctx.fill();
    ctx.strokeStyle = '#050A18';
    ctx.lineWidth = 0.9;
    ctx.beginPath();
    ctx.moveTo(8, -14);
    ctx.quadraticCurveTo(-24, -36, -52, -26);
    ctx.lineTo(-52, 6);
    ctx.stroke();
    ctx.restore();
    // Drawn after the boat's restore: the lamp rises and sinks with the hull but does not tilt.
    // The second glow, taller than wide, is its light in the water.
    glow(ctx, bx + 30, by - 14, 34, '#FFB45E', 0.9 + 0.1 * turn(t, 5));
    glow(ctx, bx + 30, by + 18, 22, '#FFB45E', 0.4, 1.6);

    ctx.strokeStyle = ctx.fillStyle = '#03060F';
    ctx.lineCap = 'round';
    for (const { x, tall, phase, tip } of reeds) {
      // The reed leans right by 3 to 17 percent of its height; x in the phase lets the sway pass
      // along the bank.
      const lean = tall * (0.1 + 0.07 * turn(t, 2, phase * 0.3 + x / 900));
      ctx.lineWidth = 1.6;
      ctx.beginPath();
      ctx.moveTo(x, 816);
      ctx.quadraticCurveTo(x, 812 - tall * 0.5, x + lean, 812 - tall);
      ctx.stroke();
      if (!tip) continue;
      ctx.lineWidth = 4;
      ctx.beginPath();
      ctx.moveTo(x + lean * 0.86, 812 - tall * 0.9);
      ctx.lineTo(x + lean, 812 - tall);
      ctx.stroke();
    }
  };
}
