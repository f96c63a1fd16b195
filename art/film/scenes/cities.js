/*
 * Shows a truck from above, driving up an avenue between towers. The truck stays in place while
 * one stretch of ground, 1080 long, slides down and repeats, so t from 0 to 1 brings the picture
 * back to its start. Streets, river, towers and lights are laid out once; each frame shifts them
 * and works out afresh how the towers lean away from the centre. The order of drawing gives the
 * depth: ground, traffic, route, towers, a veil behind the text, and the truck last.
 */
import { blend, dice, part, rgba, textEnd, turn, width } from '../stage.js';

/** Cities: straight down on towers, streets and a river, while the truck draws its line between them. */
export default async function cities(stage) {
  const { put, fill, fade, glow, layer } = stage;
  const long = 1080;
  const centre = [196, 520];
  // Height of the eye above the ground, in the same units as the towers. Towers have to stay well
  // below it, because out divides by the difference.
  const eye = 620;
  const avenue = [150, 242];
  // Streets that cross the avenue, as [top, height]; the river is [top, bottom].
  const crossings = [
    [0, 54],
    [300, 46],
    [830, 50],
  ];
  const river = [560, 690];

  const truck = await stage.drawn(
    `<g>
      <g transform="translate(0 62)"><use href="#top-axle-steered" y="78"/></g>
      <use href="#top-battery" y="262"/>
      <rect x="-128" y="345" width="256" height="1360" rx="10" fill="#F4F7FB"/>
      <path d="M-128 355q0-10 10-10h236q10 0 10 10v150Q0 620-128 505z" fill="#2468F2"/>
      <path d="M-128 505Q0 620 128 505v34Q0 654-128 539z" fill="#2468F2" opacity=".4"/>
      <rect x="-128" y="345" width="256" height="1360" rx="10" fill="url(#top-round)"/>
      ${Array.from({ length: 12 }, (_, i) => `<path d="M-126 ${452 + i * 106}h252" stroke="#0B2338" stroke-opacity=".18" stroke-width="5"/>`).join('')}
      <use href="#leaf" transform="translate(-62 1000) scale(1.24)" fill="#2468F2" opacity=".8"/>
      <use href="#top-cab"/>
      <use href="#top-tail" y="1700"/>
    </g>`,
    [-156, -8, 312, 1730],
    312 * 0.155,
    '--paint: #F4F7FB; --accent: #2468F2',
  );
  stage.tint(truck, '#0A1230', 0.2, 0.36);

  const roll = dice(63);
  const towers = [];
  // Everything that cuts the blocks apart, as [top, bottom], sorted down the stretch. Towers fill
  // the gap between each pair of neighbours, and the empty entry at 1080 closes the last gap.
  const edges = [...crossings.map(([y, h]) => [y, y + h]), river, [long, long]].sort((a, b) => a[0] - b[0]);
  for (let i = 0; i + 1 < edges.length; i++) {
    for (const [left, right] of [
      [-250, avenue[0] - 10],
      [avenue[1] + 10, 640],
    ]) {
      const [top, bottom] = [edges[i][1] + 9, edges[i + 1][0] - 9];
      // Rows about 92 deep, and at least one: the gap from 63 to 291 is 228 and gets two.
      const rows = Math.max(1, Math.round((bottom - top) / 92));
      for (let row = 0; row < rows; row++) {
        for (let x = left; x < right - 34;) {
          const wide = Math.min(right - x, roll(54, 104));
          const [y0, y1] = [
            top + ((bottom - top) * row) / rows + 5,
            top + ((bottom - top) * (row + 1)) / rows - 5,
          ];
          // A remainder under 34 is too narrow for a tower, so this one takes all that is left:
          // with 130 to go and a width of 100, it becomes 130 wide.
          if (right - x - wide < 34) {
            towers.push({ x0: x, x1: right, y0, y1, tall: roll(26, 190) });
            break;
          }
          // The 9 is the alley to the next tower. Those 4 tall are flat lots, too low for a row of
          // windows.
          towers.push({ x0: x, x1: x + wide - 9, y0, y1, tall: roll() > 0.3 ? roll(30, 200) : 4 });
          x += wide;
        }
      }
    }
  }
  towers.forEach((tower) => {
    tower.colour = blend('#1B2C52', '#2C4168', roll());
    tower.kind = Math.floor(roll(0, 5));
    // Picked once for each tower, as the windows would flicker if they were chosen in every frame.
    tower.lights = Array.from({ length: 48 }, () =>
      roll() > 0.62 ? (roll() > 0.75 ? '#8FD8FF' : '#FFC777') : undefined,
    );
  });

  // One stretch of the ground, which comes round with the loop.
  const ground = layer(width, long, (ctx, w, h) => {
    ctx.fillStyle = '#0C1630';
    ctx.fillRect(0, 0, w, h);
    ctx.fillStyle = '#1A2440';
    ctx.fillRect(avenue[0], 0, avenue[1] - avenue[0], h);
    for (const [y, tall] of crossings) ctx.fillRect(0, y, w, tall);
    fill(
      ctx,
      [
        [0, '#0A2A4C'],
        [0.5, '#0E3A62'],
        [1, '#0A2A4C'],
      ],
      ...river,
    );
    const wave = dice(12);
    for (let i = 0; i < 60; i++) {
      ctx.fillStyle = rgba(i % 4 ? '#3F7CAB' : '#FFC777', 0.3);
      ctx.fillRect(wave(0, w), wave(river[0] + 6, river[1] - 6), wave(5, 22), 1.2);
    }
    // The river was painted across the avenue, so the road is laid over it again as a bridge, a
    // little wider, with its rails.
    ctx.fillStyle = '#222E50';
    ctx.fillRect(avenue[0] - 4, river[0] - 4, avenue[1] - avenue[0] + 8, river[1] - river[0] + 8);
    ctx.fillStyle = '#6F7FA6';
    for (const x of [avenue[0] - 4, avenue[1] + 1]) ctx.fillRect(x, river[0] - 4, 3, river[1] - river[0] + 8);
    ctx.fillStyle = rgba('#C9B36A', 0.7);
    ctx.fillRect(centre[0] - 1.6, 0, 1, h);
    ctx.fillRect(centre[0] + 0.6, 0, 1, h);
    ctx.fillStyle = rgba('#FFFFFF', 0.4);
    // Steps of 27, and of 60 for the lamps, divide 1080 evenly, so the pattern goes on across the
    // seam.
    for (let y = 0; y < h; y += 27) {
      ctx.fillRect(avenue[0] + 22, y, 1.2, 13);
      ctx.fillRect(avenue[1] - 23, y, 1.2, 13);
    }
    for (const [y, tall] of crossings) {
      for (let x = avenue[0] + 3; x < avenue[1] - 4; x += 7) {
        ctx.fillRect(x, y - 11, 4, 8);
        ctx.fillRect(x, y + tall + 3, 4, 8);
      }
    }
    for (let y = 30; y < h; y += 60) {
      for (const x of [avenue[0] + 1, avenue[1] - 1]) glow(ctx, x, y, 34, '#FFB45E', 0.42);
    }
    for (const [y, tall] of crossings) {
      for (let x = 20; x < w; x += 62) glow(ctx, x, y + tall / 2, 36, '#FFB45E', 0.3);
    }
  });

  // Where a point at height up appears: the higher it is, the further it moves from the centre. At
  // 124 the factor is 620 / 496 = 1.25, so a point 100 away shows at 125.
  const out = ([x, y], up) => {
    const grow = eye / (eye - up);
    return [centre[0] + (x - centre[0]) * grow, centre[1] + (y - centre[1]) * grow];
  };
  const area = (ctx, points, colour) => {
    ctx.fillStyle = colour;
    ctx.beginPath();
    points.forEach((point) => ctx.lineTo(...point));
    ctx.fill();
  };

  function drawTower(ctx, { x0, x1, y0, y1, tall, colour, kind, lights }, shift) {
    const [top, bottom] = [y0 + shift, y1 + shift];
    const wall = (a, b, shade) => {
      area(ctx, [out(a, 0), out(b, 0), out(b, tall), out(a, tall)], blend(colour, '#060B1C', shade));
      const floors = Math.floor(tall / 17);
      const columns = Math.max(2, Math.round(Math.hypot(b[0] - a[0], b[1] - a[1]) / 13));
      for (let floor = 0; floor < floors; floor++) {
        for (let i = 0; i < columns; i++) {
          // Floor and column pick from the 48 lights, and the shade keeps walls from sharing one
          // pattern. Floor 2, column 3 and shade 0.3 give 14 + 15 + 3 = 32.
          const light = lights[(floor * 7 + i * 5 + Math.round(shade * 10)) % 48];
          if (!light) continue;
          const on = (share, up) => out([a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share], up);
          const [from, to, low] = [(i + 0.22) / columns, (i + 0.78) / columns, 6 + floor * 17];
          area(ctx, [on(from, low), on(to, low), on(to, low + 8), on(from, low + 8)], light);
        }
      }
    };
    // Only walls that face the centre can be seen, since the tower leans away from it. One that
    // spans the centre line shows neither wall of that pair.
    if (x0 > centre[0]) wall([x0, top], [x0, bottom], 0.3);
    if (x1 < centre[0]) wall([x1, top], [x1, bottom], 0.45);
    if (top > centre[1]) wall([x0, top], [x1, top], 0.55);
    if (bottom < centre[1]) wall([x0, bottom], [x1, bottom], 0.62);
    // The roof is the base moved outward at full height; it comes after the walls and covers their
    // upper edge.
    const [[rx, ry], [ex, ey]] = [out([x0, top], tall), out([x1, bottom], tall)];
    const [w, h] = [ex - rx, ey - ry];
    ctx.fillStyle = blend(colour, '#5B76A8', tall / 420);
    ctx.fillRect(rx, ry, w, h);
    ctx.strokeStyle = rgba('#8CA4D2', 0.35);
    ctx.lineWidth = 1;
    ctx.strokeRect(rx + 2.5, ry + 2.5, w - 5, h - 5);
    ctx.fillStyle = kind === 1 ? '#1F5A4C' : blend(colour, '#0A1228', 0.4);
    if (kind === 1) ctx.fillRect(rx + 7, ry + 7, w - 14, h - 14);
    else if (kind === 2 && tall > 60) {
      ctx.strokeStyle = rgba('#FFC777', 0.6);
      ctx.beginPath();
      ctx.arc(rx + w / 2, ry + h / 2, Math.min(w, h) * 0.26, 0, 7);
      ctx.stroke();
    } else {
      ctx.fillRect(rx + w * 0.16, ry + h * 0.2, w * 0.26, h * 0.24);
      ctx.fillRect(rx + w * 0.56, ry + h * 0.54, w * 0.2, h * 0.26);
    }
  }

  const cars = Array.from({ length: 15 }, (_, i) => ({
    lane: i % 3,
    times: 1 + (i % 2),
    phase: roll(),
    street: i % 3,
  }));
  const light = (ctx, x, y, dx, dy, colour) => {
    ctx.fillStyle = '#050917';
    ctx.fillRect(x - (dy ? 4 : 8), y - (dy ? 8 : 4), dy ? 8 : 16, dy ? 16 : 8);
    glow(ctx, x + dx * 8, y + dy * 8, 15, colour, 0.8);
  };

  return (ctx, t) => {
    const shift = long * t;
    // Starts one stretch above, so the picture is filled from the top for any t from 0 to 1.
    for (let y = shift - long; y < 812; y += long) put(ctx, ground, 0, y);
    // Traffic: towards us on the left, across on the streets.
    cars.forEach(({ lane, times, phase, street }) => {
      if (lane < 2) {
        // Avenue cars move in picture coordinates, not with the ground. Each entry also puts a
        // pair on its street below, so lanes 0 and 1 are drawn in both places.
        const y = -40 + 900 * part(t * (times + 1) + phase);
        light(ctx, avenue[0] + 12 + lane * 21, y, 0, 1, '#FFF1CF');
      }
      const [at, tall] = crossings[street];
      // Follows the street down the picture. Past 900 it is taken one stretch back, so its cars
      // come in from above: 830 + 135 = 965 becomes -115.
      const y = part((at + shift) / long) * long - (part((at + shift) / long) * long > 900 ? long : 0);
      const x = -30 + 440 * part(t * times + phase * 3);
      light(ctx, x, y + tall * 0.7, 1, 0, '#FFF1CF');
      // The mirrored x drives to the left, so the same offset to the right that made a headlight
      // above makes a tail light here.
      light(ctx, width - x, y + tall * 0.3, 1, 0, '#FF5A48');
    });
    const [x, y] = [219 + 0.8 * turn(t, 1), 506];
    // The line it draws, and the way it will take.
    for (const [wide, strength] of [
      [13, 0.16],
      [6, 0.35],
      [2.4, 1],
    ]) {
      fade(ctx, '#3FB4FF', [strength, strength * 0.8], y + truck.h, 812, x - wide / 2, wide);
    }
    ctx.fillStyle = rgba('#3FB4FF', 0.75);
    // Dots are 27 apart and pass 40 times in a loop, 1080 in all, so they lie still on the moving
    // road.
    for (let dot = y - 14 - 27 * (1 - part(t * 40)); dot > 60; dot -= 27) ctx.fillRect(x - 1.2, dot, 2.4, 11);
    // Each tower can appear in either of two neighbouring stretches; copies far outside the
    // picture are dropped before any wall is worked out.
    const seen = towers.flatMap((tower) =>
      [shift - long, shift]
        .filter((dy) => tower.y1 + dy > -160 && tower.y0 + dy < 940)
        .map((dy) => [tower, dy]),
    );
    const far = ([tower, dy]) =>
      Math.hypot((tower.x0 + tower.x1) / 2 - centre[0], (tower.y0 + tower.y1) / 2 + dy - centre[1]);
    // Farthest from the centre first, because a nearer tower leans outward over the ones behind
    // it.
    seen.sort((a, b) => far(b) - far(a)).forEach(([tower, dy]) => drawTower(ctx, tower, dy));
    fill(
      ctx,
      [
        [0, rgba('#050A1C', 0.9)],
        [0.86, rgba('#07102A', 0.76)],
        [1, rgba('#07102A', 0)],
      ],
      0,
      textEnd + 90,
    );
    stage.beam(ctx, x - 9, y, 120, 0.75, 0.05, '#FFF1CF', 0.5);
    stage.beam(ctx, x + 9, y, 120, 0.75, 0.05, '#FFF1CF', 0.7);
    ctx.fillStyle = rgba('#03060F', 0.5);
    ctx.fillRect(x - 17, y + 8, 44, truck.h - 8);
    // Drawn after towers and veil, so that neither covers the truck.
    put(ctx, truck, x - truck.w / 2, y);
    glow(ctx, x - 15, y + truck.h, 18, '#FF3B30', 0.9);
    glow(ctx, x + 15, y + truck.h, 18, '#FF3B30', 0.9);
    for (let i = 0; i < 5; i++)
      for (const side of [-20, 20]) glow(ctx, x + side, y + 74 + i * 42, 6, '#FFA93B', 0.9);
    fade(ctx, '#050A1C', [0, 0.7], 700, 812);
  };
}
