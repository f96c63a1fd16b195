/*
 * Draws a truck charging on a rainy night. Background, canopy and rain are painted once into
 * layers, and the drips, the rings and the cable's points are also fixed before the first frame.
 * Each frame then puts the scene together, back to front, on a canvas of its own, because the wet
 * ground needs the finished scene as the source of its reflection. Only the rings on the ground
 * and the last fade are drawn after that.
 */
import { clamp, dice, part, rgba, turn, width } from '../stage.js';
import { cat } from '../life.js';

/** The charger: rain on the roof, light in the cable, a warm cab, and a cat that keeps the driver company. */
export default async function charger(stage) {
  const { layer, put, fill, fade, glow } = stage;
  const ground = 712;
  const size = 0.4;
  const x = 18;
  const truck = await stage.truck('tractor', size, { accent: '#14CC8F', night: '#07142A', dim: 0.44 });
  const post = stage.tint(
    await stage.drawn('<use href="#charger"/>', [-30, -96, 52, 98], 74, '--paint: #fff'),
    '#07142A',
    0.25,
    0.45,
  );

  // Height of the canopy; rain, drips and glow are all placed from it.
  const roof = 492;
  const back = layer(width, 812, (ctx) => {
    fill(ctx, [
      [0, '#030811'],
      [0.35, '#071627'],
      [0.62, '#0F2C40'],
      [0.8, '#173F4C'],
    ]);
    const roll = dice(52);
    // The town behind the rain.
    for (let i = 0; i < 17; i++) {
      const [left, wide, tall] = [i * 24 - 12, roll(20, 40), roll(150, 330)];
      ctx.fillStyle = rgba(i % 2 ? '#0B2033' : '#0E283C', 0.9);
      ctx.fillRect(left, 640 - tall, wide, tall);
      for (let y = 652 - tall; y < 620; y += 11) {
        for (let wx = left + 4; wx < left + wide - 5; wx += 8) {
          // Four windows in five stay dark.
          if (roll() < 0.8) continue;
          ctx.fillStyle = roll() > 0.7 ? '#2C4E5D' : '#54472F';
          ctx.fillRect(wx, y, 3.4, 5);
        }
      }
    }
    fill(
      ctx,
      [
        [0, rgba('#0F3444', 0)],
        [1, rgba('#1D5560', 0.75)],
      ],
      480,
      650,
    );
    // Low wall, ground, bays.
    ctx.fillStyle = '#0A1C2B';
    ctx.fillRect(0, 628, width, 30);
    fill(
      ctx,
      [
        [0, '#1C4450'],
        [0.12, '#12303E'],
        [1, '#040B14'],
      ],
      656,
      812,
    );
    ctx.strokeStyle = rgba('#39FBBE', 0.4);
    ctx.lineWidth = 2;
    ctx.strokeRect(-20, 690, 352, 46);
  });
  const canopy = layer(width, 812, (ctx) => {
    ctx.fillStyle = '#0B1E2D';
    for (const px of [58, 320]) ctx.fillRect(px, roof + 16, 9, 180);
    ctx.beginPath();
    ctx.moveTo(-4, roof - 2);
    ctx.lineTo(width + 4, roof - 12);
    ctx.lineTo(width + 4, roof + 14);
    ctx.lineTo(-4, roof + 20);
    ctx.fill();
    ctx.fillStyle = '#1E4C7C';
    ctx.beginPath();
    ctx.moveTo(-4, roof - 5);
    ctx.lineTo(width + 4, roof - 15);
    ctx.lineTo(width + 4, roof - 11);
    ctx.lineTo(-4, roof - 1);
    ctx.fill();
    ctx.strokeStyle = '#BFFFE6';
    ctx.lineWidth = 2;
    ctx.beginPath();
    ctx.moveTo(-4, roof + 21);
    ctx.lineTo(width + 4, roof + 15);
    ctx.stroke();
  });
  const rain = [1, 2].map((seed) =>
    layer(width + 60, 406, (ctx, w, h) => {
      const roll = dice(seed * 17);
      ctx.strokeStyle = seed === 1 ? '#44606E' : '#375260';
      ctx.lineWidth = seed === 1 ? 1.1 : 0.8;
      ctx.beginPath();
      for (let i = 0; i < 46; i++) {
        const [px, py, long] = [roll(0, w), roll(0, h), roll(16, 34)];
        // Drawn one height above and below as well, so that a streak cut off at the bottom goes on
        // at the top and copies of the layer join without a seam. One that starts at 400 and is 30
        // long leaves the layer at 406 and appears again from -6 to 24.
        for (const shift of [-h, 0, h]) {
          ctx.moveTo(px, py + shift);
          ctx.lineTo(px - long * 0.12, py + shift + long);
        }
      }
      ctx.stroke();
    }),
  );
  const roll = dice(7);
  const drips = Array.from({ length: 12 }, () => ({
    x: roll(4, width - 4),
    times: Math.round(roll(5, 9)),
    phase: roll(),
  }));
  const rings = Array.from({ length: 26 }, () => ({
    x: roll(0, width),
    y: roll(742, 806),
    times: Math.round(roll(4, 8)),
    phase: roll(),
  }));
  // From the post to the truck: start, two points that pull the curve down, and end. The last
  // follows the truck's place and size: 18 + 322 * 0.4 = 146.8.
  const cable = [
    [322, 662],
    [286, 742],
    [210, 730],
    [x + 322 * size, ground - 176 * size],
  ];
  // The same cubic curve that bezierCurveTo draws below, so the lights stay on the cable. Halfway,
  // at 0.5, it gives about (244.6, 715).
  const onCable = (at) =>
    [0, 1].map((i) => {
      const [a, b, c, d] = cable.map((point) => point[i]);
      const rest = 1 - at;
      return rest ** 3 * a + 3 * rest * rest * at * b + 3 * rest * at * at * c + at ** 3 * d;
    });

  const above = new OffscreenCanvas(width * stage.scale, 812 * stage.scale);
  const upper = above.getContext('2d');

  return (ctx, t) => {
    // Sets the scale outright, since the canvas is kept from frame to frame and a relative scale
    // would add up.
    upper.setTransform(stage.scale, 0, 0, stage.scale, 0, 0);
    put(upper, back);
    upper.save();
    upper.beginPath();
    // Keeps the rain off the space under the roof. The edge at 502 disappears behind the canopy,
    // which is put on later.
    upper.rect(0, 0, width, roof + 10);
    upper.clip();
    rain.forEach((item, i) => {
      const fall = 406 * part(t * (i ? 7 : 10));
      upper.globalAlpha = i ? 0.5 : 0.65;
      // Three copies, 406 apart, cover the clipped height wherever the fall stands.
      for (const y of [fall - 406, fall, fall + 406]) put(upper, item, -30, y);
    });
    upper.restore();
    const pulse = 0.75 + 0.25 * turn(t, 2);
    glow(upper, width / 2, roof + 22, 260, '#6CF5CC', 0.4, 0.3);
    glow(upper, width / 2, 660, 250, '#2FBF98', 0.4, 0.24);
    put(upper, canopy);
    for (const { x: px, times, phase } of drips) {
      const at = part(t * times + phase);
      upper.fillStyle = rgba('#BFEFE8', 0.7);
      // The square makes a drip gather speed, and it stretches as it falls: at 0.5 it is 52.5 down
      // and 7.5 long.
      upper.fillRect(px, roof + 20 + 210 * at * at, 1.2, 5 + 5 * at);
    }
    put(upper, post, 300, ground - post.h - 2);
    // The post's display: five bars that fill up.
    for (let i = 0; i < 5; i++) {
      // The bars light up one after the other. At half a cycle 3.2 - i leaves the first three
      // full, the fourth just beginning and the fifth dark. The second factor puts them all out
      // together in the last ninth.
      const on = clamp(part(t * 2) * 6.4 - i) * clamp((1 - part(t * 2)) * 9);
      upper.fillStyle = rgba('#39FBBE', 0.2 + 0.8 * on);
      upper.fillRect(329 + i * 5.2, ground - 76, 3.6, 9);
    }
    truck.draw(upper, x, ground, 0, { parked: true });
    // The reading lamp in the cab, and the driver with his tea.
    const [wx, wy] = [x + 98 * size, ground - 246 * size];
    glow(upper, wx, wy, 52, '#FFB45E', 0.75, 0.8);
    upper.fillStyle = '#3A2418';
    const sip = clamp(1.6 * turn(t, 1) - 0.5);
    upper.beginPath();
    upper.arc(wx + 8, wy - 2, 7, 0, 7);
    upper.roundRect(wx - 1, wy + 6, 20, 13, 6);
    upper.fill();
    upper.fillStyle = '#F4E3C4';
    // Cup and head share the lamp's position; a sip lifts the cup by 9 and moves it 4 towards the
    // face.
    upper.fillRect(wx - 6 + 4 * sip, wy + 9 - 9 * sip, 5, 6);
    const battery = [x + 313 * size, ground - 210 * size];
    glow(upper, ...battery, 84, '#2BFFB0', 0.4 * pulse + 0.12, 1.3);
    upper.fillStyle = '#CFFFEC';
    for (let i = 0; i < 6; i++) {
      // Each bar runs 0.09 of a cycle behind the one below it, so the light climbs.
      upper.globalAlpha = clamp(Math.sin(Math.PI * part(t * 2 - i * 0.09)) * 1.4 - 0.3) * 0.9;
      upper.fillRect(battery[0] - 14, battery[1] + 36 - i * 15, 28, 5);
    }
    // Without this the cable and all that follows would take on the alpha of the last bar.
    upper.globalAlpha = 1;
    upper.lineCap = 'round';
    // A wide dark line first, then a thin green one, which leaves a dark edge on both sides.
    for (const [wide, colour] of [
      [5, '#050D16'],
      [2, '#1C8F6C'],
    ]) {
      upper.strokeStyle = colour;
      upper.lineWidth = wide;
      upper.beginPath();
      upper.moveTo(...cable[0]);
      upper.bezierCurveTo(...cable[1], ...cable[2], ...cable[3]);
      upper.stroke();
    }
    // Five lights, a fifth of the cable apart, run from the post to the truck.
    for (let i = 0; i < 5; i++) glow(upper, ...onCable(part(t * 4 + i / 5)), 17, '#5BFFC8', 1);
    glow(upper, ...cable[3], 20, '#5BFFC8', 0.8);
    // The cat sits on a crate beside the post.
    upper.fillStyle = '#0D1F2E';
    upper.fillRect(258, ground - 24, 36, 24);
    upper.strokeStyle = '#2A5060';
    upper.lineWidth = 1;
    upper.strokeRect(258.5, ground - 23.5, 35, 23);
    cat(upper, 274, ground - 24, 30, t, '#050B14');
    upper.fillStyle = '#BFFFE6';
    // The eyes are placed for this cat's position and height of 30, and have to move with it.
    const blink = part(t * 2 + 0.3) > 0.96 ? 0.2 : 1.6;
    upper.fillRect(268.4, ground - 46.6, 1.6, blink);
    upper.fillRect(272.6, ground - 46.6, 1.6, blink);
    ctx.drawImage(above, 0, 0, width, 812);

    // Wet ground.
    stage.mirror(ctx, above, ground + 4, t, { deep: 96, stretch: 1.5, strength: 0.6 });
    ctx.lineWidth = 0.9;
    for (const { x: px, y, times, phase } of rings) {
      const at = part(t * times + phase);
      // A ring has faded to nothing at 0.6; the rest of its cycle is a pause.
      if (at > 0.6) continue;
      ctx.strokeStyle = rgba('#9FE8DC', 0.55 * (1 - at / 0.6));
      ctx.beginPath();
      ctx.ellipse(px, y, 2 + 14 * at, 0.7 + 4 * at, 0, 0, 7);
      ctx.stroke();
    }
    fade(ctx, '#040B14', [0, 0.7], 740, 812);
  };
}
