/*
 * Paints a looping landscape in which one wind moves the plants. Layers and scattered plants and
 * leaves are prepared once; the returned function then paints a frame for t from back to front, as
 * paint order alone hides one thing behind another. Two functions tie the parts together: road(x)
 * gives the height that meadow, poplars and trucks follow, and gust(x, t) bends poplars, grass and
 * the near tree. Motions repeat a whole number of times in the loop, or in thirds for the
 * three-bladed turbines, so t = 1 matches t = 0.
 */
import { clamp, dice, part, rgba, swell, turn, width } from '../stage.js';
import { person } from '../life.js';

/** The sky is as bright as a text bears, in its own colour. */
export const limit = '#566E64';

/** Wind and trees: turbines on the ridges, poplars that bend, a kite, and trucks on the road between. */
export default async function wind(stage) {
  const { layer, put, fill, fade, glow, hills } = stage;
  const looks = { night: '#062A2A', dim: 0.3 };
  const trucks = await Promise.all([
    stage.truck('hydrogenSemi', 0.125, { ...looks, accent: '#14CC8F' }),
    stage.truck('mixer', 0.125, { ...looks, accent: '#2468F2' }),
  ]);
  const road = (x) => 664 + 15 * Math.sin((x / width) * 5.1 + 0.7);
  // Stays between 0.1 and 1. As t grows, the same phase is found further left, so the gusts run
  // the way the plants lean.
  const gust = (x, t) => 0.55 + 0.3 * turn(t, 2, x / 520) + 0.15 * turn(t, 5, x / 210);

  const back = layer(width, 812, (ctx) => {
    fill(ctx, [
      [0, '#031A1E'],
      [0.3, '#07302F'],
      [0.52, '#12504A'],
      [0.6, '#1F6656'],
      [0.68, '#93B47A'],
      [0.73, '#F2E3A0'],
    ]);
    glow(ctx, 92, 572, 170, '#FFF0B0', 0.8, 0.42);
  });
  // Each cloud is also painted one width to the left and to the right, so what crosses one edge
  // comes in at the other and the copies join without a seam.
  const clouds = layer(640, 260, (ctx, w) => {
    const roll = dice(14);
    for (let i = 0; i < 40; i++) {
      const [x, y, r] = [roll(0, w), roll(30, 230), roll(40, 110)];
      for (const shift of [-w, 0, w]) glow(ctx, x + shift, y, r, i % 3 ? '#2C7A6C' : '#4E9A84', 0.2, 0.16);
    }
  });
  // Kept as separate layers, because turbines are drawn between them.
  const ridges = [
    [586, 54, 9, '#4E9273'],
    [612, 46, 26, '#2F7A64'],
    [648, 52, 33, '#1E6252'],
  ].map(([base, rise, seed, colour]) =>
    layer(width, 812, (ctx) => {
      hills(ctx, width, base, rise, swell(seed, 1, 4), colour);
    }),
  );
  const meadow = layer(width, 812, (ctx) => {
    ctx.beginPath();
    ctx.moveTo(0, 812);
    for (let x = 0; x <= width; x += 3) ctx.lineTo(x, road(x) - 6);
    ctx.lineTo(width, 812);
    ctx.fillStyle = stage.gradient(ctx, 0, 640, 0, 812, [
      [0, '#2C7F5E'],
      [0.35, '#155445'],
      [1, '#04201F'],
    ]);
    ctx.fill();
    for (const [wide, colour] of [
      [17, '#0E3A38'],
      [13, '#41625F'],
    ]) {
      ctx.strokeStyle = colour;
      ctx.lineWidth = wide;
      ctx.beginPath();
      for (let x = -10; x <= width + 10; x += 3) ctx.lineTo(x, road(x) + 1);
      ctx.stroke();
    }
    ctx.strokeStyle = rgba('#F4F7E8', 0.55);
    ctx.setLineDash([9, 8]);
    ctx.lineWidth = 1.1;
    ctx.beginPath();
    for (let x = -10; x <= width + 10; x += 3) ctx.lineTo(x, road(x) + 3);
    ctx.stroke();
  });

  // Thirds of a turn are enough: after 4/3 turns each blade stands where another one began, and
  // the three look alike. The first entry is the nearest and is drawn last.
  const turbines = [
    { x: 308, y: 590, tall: 196, times: 4 / 3, phase: 0.1, colour: '#4E5E5E' },
    { x: 196, y: 574, tall: 118, times: 5 / 3, phase: 0.27, colour: '#506060' },
    { x: 34, y: 572, tall: 82, times: 2, phase: 0.02, colour: '#526262' },
    { x: 128, y: 562, tall: 60, times: 7 / 3, phase: 0.2, colour: '#546464' },
  ];
  const drawTurbine = (ctx, { x, y, tall, times, phase, colour }, t) => {
    ctx.fillStyle = colour;
    ctx.beginPath();
    ctx.moveTo(x - tall * 0.009, y - tall);
    ctx.lineTo(x + tall * 0.009, y - tall);
    ctx.lineTo(x + tall * 0.018, y);
    ctx.lineTo(x - tall * 0.018, y);
    ctx.fill();
    for (let i = 0; i < 3; i++) {
      ctx.save();
      ctx.translate(x, y - tall);
      ctx.rotate((t * times + phase + i / 3) * 2 * Math.PI);
      ctx.beginPath();
      ctx.moveTo(0, tall * 0.012);
      ctx.quadraticCurveTo(tall * 0.1, tall * 0.035, tall * 0.52, 0);
      ctx.lineTo(0, -tall * 0.012);
      ctx.fill();
      ctx.restore();
    }
    ctx.beginPath();
    ctx.arc(x, y - tall, tall * 0.024, 0, 7);
    ctx.fill();
  };

  // The foot stands at x, y. The bend grows with the square of the height, so the foot stays
  // still: with tall 80 and bend 1 the top moves 27 points left, the middle 7.
  const poplar = (ctx, x, y, tall, bend, [dark, light]) => {
    const spine = (share) => [x - bend * tall * 0.34 * share * share, y - tall * share];
    for (const [side, colour] of [
      [1, dark],
      [0.45, light],
    ]) {
      ctx.fillStyle = colour;
      ctx.beginPath();
      const outline = [];
      for (let i = 0; i <= 12; i++) {
        const share = i / 12;
        const [px, py] = spine(0.1 + 0.9 * share);
        // Half the crown's width here. The sine gets 0.12 to 0.98 of half a turn and stays
        // positive; a negative number under this power would give NaN. Every second point is 7
        // percent wider, for a ragged edge.
        const wide =
          tall * 0.085 * Math.sin(Math.PI * Math.min(1, share * 0.86 + 0.12)) ** 0.8 * (1 + 0.07 * (i % 2));
        outline.push([px, py, wide]);
      }
      outline.forEach(([px, py, wide]) => ctx.lineTo(px - wide, py));
      // Back down the right edge. The light pass stops a tenth of the width left of the spine, so
      // it covers only the left side.
      outline.reverse().forEach(([px, py, wide]) => ctx.lineTo(px + wide * (side === 1 ? 1 : -0.1), py));
      ctx.fill();
    }
    ctx.fillStyle = dark;
    ctx.fillRect(x - tall * 0.012, y - tall * 0.14, tall * 0.024, tall * 0.14);
  };
  // One dice serves row, grass, crown and leaves in that order, so changing a count or a roll
  // shifts everything after it.
  const roll = dice(29);
  const row = Array.from({ length: 13 }, (_, i) => ({ x: 12 + i * 29 + roll(-6, 6), tall: roll(56, 88) }));
  const grass = Array.from({ length: 120 }, () => ({
    x: roll(-6, width + 12),
    y: roll(772, 822),
    tall: roll(26, 62),
    shade: roll(),
  }));
  // Blades rooted lower are nearer and must be painted later.
  grass.sort((a, b) => a.y - b.y);
  const crown = Array.from({ length: 58 }, (_, i) => {
    const [angle, far] = [roll(0, 6.3), roll() ** 0.6];
    return {
      x: 366 + 62 * far * Math.cos(angle),
      y: 632 + 62 * far * Math.sin(angle) - (i > 30 ? 8 : 0),
      r: roll(9, 19) * (1.1 - far * 0.4),
      shade: i > 44 ? 2 : i > 24 ? 1 : 0,
      phase: roll(),
    };
  });
  const leaves = Array.from({ length: 16 }, () => ({
    x: roll(0, 460),
    y: roll(562, 770),
    size: roll(2.4, 5),
    times: Math.round(roll(1, 2.4)),
    phase: roll(),
  }));

  return (ctx, t) => {
    put(ctx, back);
    // One cloud width per loop, so the last frame meets the first.
    stage.roll(ctx, clouds, -640 * t, 300);
    turbines.slice(2).forEach((turbine) => drawTurbine(ctx, turbine, t));
    put(ctx, ridges[0]);
    drawTurbine(ctx, turbines[1], t);
    put(ctx, ridges[1]);
    drawTurbine(ctx, turbines[0], t);
    put(ctx, ridges[2]);
    // A kite over the hill.
    const [kx, ky] = [92 + 13 * turn(t, 1) + 4 * turn(t, 3), 522 + 9 * turn(t, 1, 0.2) + 3 * turn(t, 4)];
    const child = [168, 636];
    ctx.strokeStyle = rgba('#E9F2DC', 0.5);
    ctx.lineWidth = 0.6;
    ctx.beginPath();
    ctx.moveTo(child[0] - 4, child[1] - 17);
    ctx.quadraticCurveTo(138, 590, kx, ky);
    ctx.stroke();
    ctx.save();
    ctx.translate(kx, ky);
    ctx.rotate(-0.5 + 0.16 * turn(t, 3));
    ctx.fillStyle = '#E4573D';
    ctx.beginPath();
    ctx.moveTo(0, -13);
    ctx.lineTo(9, 0);
    ctx.lineTo(0, 15);
    ctx.lineTo(-9, 0);
    ctx.fill();
    ctx.fillStyle = '#FFC24A';
    ctx.beginPath();
    ctx.moveTo(0, -13);
    ctx.lineTo(9, 0);
    ctx.lineTo(0, 0);
    ctx.fill();
    ctx.strokeStyle = '#FFC24A';
    ctx.lineWidth = 1.4;
    ctx.beginPath();
    ctx.moveTo(0, 15);
    for (let i = 1; i < 9; i++) ctx.lineTo(3.4 * turn(t, 4, i / 5), 15 + i * 3.4);
    ctx.stroke();
    ctx.restore();
    person(ctx, ...child, 20, 0.1, { coat: '#F0B33C', legs: '#16383A', wave: t * 2 });

    // Drawn before the meadow, whose edge lies 2 points above the poplars' feet and covers them.
    row.forEach(({ x, tall }) => poplar(ctx, x, road(x) - 4, tall, gust(x, t), ['#0C4237', '#2B8163']));
    put(ctx, meadow);
    trucks.forEach((truck, i) => {
      // From 400 to -240, the two trucks half a loop apart. The semi is about 220 points long, so
      // its body has left the picture before it jumps back.
      const x = 400 - 640 * part(t + 0.46 + i * 0.5);
      // Road heights at two points 0.8 of the length apart give the slope. The first point is also
      // the pivot: the truck is drawn shifted back from it, so it tilts there.
      const [from, to] = [road(x + truck.long * 0.08), road(x + truck.long * 0.88)];
      ctx.save();
      ctx.translate(x + truck.long * 0.08, from + 2);
      ctx.rotate(Math.atan2(to - from, truck.long * 0.8));
      truck.draw(ctx, -truck.long * 0.08, 0, t * 18);
      truck.lights(ctx, -truck.long * 0.08, 0, { head: 0.5, far: 80, amber: 0.5, tail: 0.7 });
      ctx.restore();
    });
    // A near tree frames the picture; its crown is never still.
    const sway = gust(350, t);
    ctx.strokeStyle = '#021416';
    ctx.lineCap = 'round';
    for (const [wide, ...to] of [
      [11, -8, -124],
      [5, -30, -172],
      [5, 16, -186],
    ]) {
      ctx.lineWidth = wide;
      ctx.beginPath();
      ctx.moveTo(372, 806);
      ctx.quadraticCurveTo(364, 740, 360 + to[0] - 9 * sway, 806 + to[1]);
      ctx.stroke();
    }
    for (const { x, y, r, shade, phase } of crown) {
      // Higher bunches lean more: at full sway 22 points at y 600, but 11 at y 700.
      const lean = ((800 - y) / 200) * 22 * sway + 3 * turn(t, 4, phase);
      ctx.fillStyle = ['#021618', '#04211F', '#083029'][shade];
      ctx.beginPath();
      ctx.ellipse(x - lean, y + 2 * turn(t, 3, phase), r, r * 0.74, -0.3, 0, 7);
      ctx.fill();
    }
    for (const { x, y, tall, shade } of grass) {
      const lean = tall * (0.32 + 0.42 * gust(x, t));
      ctx.fillStyle = shade > 0.7 ? '#1B5A48' : shade > 0.35 ? '#0C3B34' : '#052423';
      ctx.beginPath();
      ctx.moveTo(x - 3, y);
      ctx.quadraticCurveTo(x - lean * 0.2, y - tall * 0.6, x - lean, y - tall);
      ctx.quadraticCurveTo(x + 1 - lean * 0.1, y - tall * 0.5, x + 3, y);
      ctx.fill();
    }
    for (const { x, y, size, times, phase } of leaves) {
      // Falls from 1 to 0 and carries the leaf from x 420 to -40, both out of view, so its jump
      // back is not seen; on the way it sinks by 40.
      const at = part(x / 460 - t * times);
      ctx.save();
      ctx.translate(460 * at - 40, y + 26 * turn(t, times * 2, phase) - 40 * at);
      ctx.rotate(2 * Math.PI * (t * times * 2 + phase));
      ctx.scale(1, clamp(0.35 + 0.6 * Math.abs(turn(t, times, phase)), 0.2));
      ctx.fillStyle = phase > 0.5 ? '#F2C45A' : '#9CCB6B';
      ctx.beginPath();
      ctx.ellipse(0, 0, size, size * 0.45, 0, 0, 7);
      ctx.fill();
      ctx.restore();
    }
    // Comes last, so that it darkens everything in the upper part, not the sky alone.
    fade(ctx, '#021416', [0.2, 0], 0, 480);
  };
}
