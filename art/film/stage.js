/**
 * What the scenes of the annual reports are drawn with: 375 × 812 points, y downwards. A scene is a function of
 * t, 0 to 1 over the loop's eight seconds; everything in it comes round a whole number of times, so that the end
 * leads into the start.
 */
export const width = 375;
export const height = 812;

/** Where texts stand: nothing down to here may be brighter than white text can bear. */
export const textEnd = 487;

export const turn = (t, times = 1, phase = 0) => Math.sin(2 * Math.PI * (t * times + phase));
export const part = (value) => value - Math.floor(value);
export const mix = (from, to, share) => from + (to - from) * share;
export const clamp = (value, low = 0, high = 1) => Math.min(high, Math.max(low, value));
/** 0 at both ends, 1 in between; `edge` is the share of each slope. */
export const bump = (value, edge = 0.2) => {
  const x = clamp(Math.min(value, 1 - value) / edge);
  return x * x * (3 - 2 * x);
};

/** The same figures each time, so that a scene drawn again is the same scene. */
export function dice(seed) {
  let state = seed * 2654435761;
  const roll = (from = 0, to = 1) => {
    state = (state + 0x6d2b79f5) | 0;
    let x = Math.imul(state ^ (state >>> 15), 1 | state);
    x = (x + Math.imul(x ^ (x >>> 7), 61 | x)) ^ x;
    return from + (((x ^ (x >>> 14)) >>> 0) / 4294967296) * (to - from);
  };
  roll();
  return roll;
}

/** A soft line of hills, -1 to 1, that comes round after x = 1. */
export function swell(seed, first = 1, count = 5, falling = 0.6) {
  const roll = dice(seed);
  const waves = Array.from({ length: count }, (_, i) => [first + i * (i < 2 ? 1 : 2), roll(), falling ** i]);
  const all = waves.reduce((sum, wave) => sum + wave[2], 0);
  return (x) => waves.reduce((sum, [times, phase, size]) => sum + size * turn(x, times, phase), 0) / all;
}

export const rgba = (hex, alpha = 1) => {
  const value = parseInt(hex.slice(1), 16);
  return `rgba(${value >> 16}, ${(value >> 8) & 255}, ${value & 255}, ${alpha})`;
};

export const blend = (from, to, share) => {
  const [a, b] = [from, to].map((hex) => parseInt(hex.slice(1), 16));
  const at = (shift) => Math.round(mix((a >> shift) & 255, (b >> shift) & 255, share));
  return `#${((1 << 24) | (at(16) << 16) | (at(8) << 8) | at(0)).toString(16).slice(1)}`;
};

export function createStage(scale, parts) {
  /** A picture drawn once, in points, with a name for its size. */
  function layer(w, h, draw) {
    const canvas = new OffscreenCanvas(Math.ceil(w * scale), Math.ceil(h * scale));
    const ctx = canvas.getContext('2d');
    ctx.scale(scale, scale);
    draw(ctx, w, h);
    return { canvas, w, h };
  }

  const put = (ctx, { canvas, w, h }, x = 0, y = 0, grow = 1) =>
    ctx.drawImage(canvas, x, y, w * grow, h * grow);

  /** Side by side across the stage, moved by a whole number of its widths in a loop. */
  function roll(ctx, item, shift, y = 0) {
    for (let x = -part(-shift / item.w) * item.w; x < width; x += item.w) put(ctx, item, x, y);
  }

  function gradient(ctx, x0, y0, x1, y1, stops) {
    const paint = ctx.createLinearGradient(x0, y0, x1, y1);
    stops.forEach(([at, colour]) => paint.addColorStop(at, colour));
    return paint;
  }

  const fill = (ctx, stops, top = 0, bottom = height, left = 0, wide = width) => {
    ctx.fillStyle = gradient(ctx, 0, top, 0, bottom, stops);
    ctx.fillRect(left, top, wide, bottom - top);
  };

  /** One colour that comes or goes, `from` and `to` between 0 and 1. */
  const fade = (ctx, colour, [from, to], ...area) =>
    fill(
      ctx,
      [
        [0, rgba(colour, from)],
        [1, rgba(colour, to)],
      ],
      ...area,
    );

  /** Light in the air around a lamp. */
  function glow(ctx, x, y, radius, colour, strength = 1, squash = 1) {
    if (strength <= 0.003) return;
    ctx.save();
    ctx.translate(x, y);
    ctx.scale(1, squash);
    const paint = ctx.createRadialGradient(0, 0, 0, 0, 0, radius);
    [
      [0, 1],
      [0.12, 0.62],
      [0.3, 0.28],
      [0.6, 0.07],
      [1, 0],
    ].forEach(([at, share]) => paint.addColorStop(at, rgba(colour, share * strength)));
    ctx.globalCompositeOperation = 'screen';
    ctx.fillStyle = paint;
    ctx.fillRect(-radius, -radius, 2 * radius, 2 * radius);
    ctx.restore();
  }

  /** A cone of light from (x, y), `angle` in turns, 0 to the right. */
  function beam(ctx, x, y, length, angle, spread, colour, strength = 1) {
    ctx.save();
    ctx.translate(x, y);
    ctx.rotate(angle * 2 * Math.PI);
    const paint = ctx.createRadialGradient(0, 0, 0, 0, 0, length);
    paint.addColorStop(0, rgba(colour, 0.75 * strength));
    paint.addColorStop(0.25, rgba(colour, 0.3 * strength));
    paint.addColorStop(1, rgba(colour, 0));
    ctx.globalCompositeOperation = 'screen';
    ctx.fillStyle = paint;
    for (const share of [1, 0.72, 0.44]) {
      ctx.globalAlpha = 0.42;
      ctx.beginPath();
      ctx.moveTo(0, -1);
      ctx.lineTo(length, -length * Math.tan(spread * share * Math.PI));
      ctx.lineTo(length, length * Math.tan(spread * share * Math.PI));
      ctx.lineTo(0, 1);
      ctx.fill();
    }
    ctx.restore();
  }

  /** Small lights under a text are held back, whatever a scene puts there; the encoder blurs the edges a little. */
  function holdBack(ctx, areas, limit = '#605F88') {
    ctx.save();
    ctx.globalCompositeOperation = 'darken';
    for (const [from, to] of areas) {
      const ends = [
        from && [from - 18, '#FFFFFF'],
        [from && from - 6, limit],
        [Math.min(to + 6, height), limit],
        to < height && [to + 18, '#FFFFFF'],
      ];
      const stops = ends.filter(Boolean);
      const [top, bottom] = [stops[0][0], stops.at(-1)[0]];
      fill(
        ctx,
        stops.map(([y, colour]) => [(y - top) / (bottom - top), colour]),
        top,
        bottom,
      );
    }
    ctx.restore();
  }

  /** The outline of hills, closed at the bottom; x comes round after w. */
  function hills(ctx, w, base, rise, line, colour, bottom = height) {
    ctx.beginPath();
    ctx.moveTo(0, bottom);
    for (let x = 0; x < w + 2; x += 2) ctx.lineTo(x, base - rise * (0.5 + 0.5 * line(x / w)));
    ctx.lineTo(w + 2, bottom);
    ctx.closePath();
    ctx.fillStyle = colour;
    ctx.fill();
  }

  /** What stands above `edge`, upside down below it, a row at a time, with ripples. */
  function mirror(ctx, above, edge, t, { deep, stretch = 1.3, ripple = 0.03, strength = 1 }) {
    const step = 1 / scale;
    for (let y = 0; y < deep; y += step) {
      const from = edge - 2 - y * stretch;
      if (from < 0) break;
      const shift =
        (0.5 + y * ripple) * turn(t, 3, -y / (9 + y * 0.12)) + (0.3 + y * ripple * 0.6) * turn(t, 2, y / 23);
      ctx.globalAlpha = strength * (1 - y / deep) ** 0.5;
      ctx.drawImage(above, 0, from * scale, width * scale, 1, shift - 6, edge + y, width + 12, step);
    }
    ctx.globalAlpha = 1;
  }

  /** Stars that hardly move the encoder: few, small, and only some of them twinkle. */
  function stars(seed, count, bottom, colour = '#7D8798') {
    const roll = dice(seed);
    const all = Array.from({ length: count }, () => ({
      x: roll(0, width),
      y: bottom * roll() ** 1.3,
      r: roll(0.35, 1),
      times: Math.round(roll(1, 3)),
      phase: roll(),
    }));
    const still = layer(width, bottom, (ctx) => {
      ctx.fillStyle = colour;
      all.forEach(({ x, y, r }, i) => {
        ctx.globalAlpha = 0.45 + 0.5 * r;
        ctx.beginPath();
        if (i % 4) ctx.arc(x, y, r, 0, 7);
        ctx.fill();
      });
    });
    return (ctx, t, strength = 1) => {
      ctx.save();
      ctx.globalAlpha = strength;
      put(ctx, still);
      ctx.fillStyle = colour;
      all.forEach(({ x, y, r, times, phase }, i) => {
        if (i % 4) return;
        ctx.globalAlpha = strength * (0.5 + 0.5 * turn(t, times, phase));
        ctx.beginPath();
        ctx.arc(x, y, r + 0.3, 0, 7);
        ctx.fill();
      });
      ctx.restore();
    };
  }

  /** Shapes of art/parts as a picture: `box` is x, y, width and height in their own units. */
  async function drawn(body, box, points, colours = '', without = /^$/g) {
    const [x, y, w, h] = box;
    const picture = new Image();
    const inside = parts.replace(without, '');
    picture.src = `data:image/svg+xml,${encodeURIComponent(
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${x} ${y} ${w} ${h}" width="${points * scale}" height="${(points * scale * h) / w}" style="${colours}">${inside}${body}</svg>`,
    )}`;
    await picture.decode();
    return layer(points, (points * h) / w, (ctx) => ctx.drawImage(picture, 0, 0, points, (points * h) / w));
  }

  /** Lays a colour over what is drawn, from its top to its bottom. */
  function tint(item, colour, top, bottom = top) {
    const ctx = item.canvas.getContext('2d');
    ctx.save();
    ctx.globalCompositeOperation = 'source-atop';
    fade(ctx, colour, [clamp(top), clamp(bottom)], 0, item.h, 0, item.w);
    ctx.restore();
    return item;
  }

  const wheels = /<use href="#(wheel-(front|rear)|rigid-wheels)"[^>]*\/>/g;
  const semi = { long: 1764, front: [138], rear: [490, 625, 1372, 1504, 1636] };
  const vehicles = {
    tractor: { body: ['tractor-electric'], long: 705, front: [138], rear: [490, 625] },
    semi: { body: ['trailer', 'tractor-electric'], ...semi },
    hydrogenSemi: { body: ['trailer', 'tractor-hydrogen'], ...semi },
    cargo: { body: ['cargo-truck'], long: 895, front: [138], rear: [634] },
    mixer: { body: ['mixer-truck'], long: 910, front: [138, 333], rear: [645, 780] },
  };

  /**
   * A truck from the side, heading left, its front at x, its wheels on y. `night` lays that colour over it.
   * Draw it with the turns of its wheels; they look the same again after a tenth of a turn.
   */
  async function truck(
    kind,
    size,
    { paint = '#F4F7FB', accent = '#2468F2', night = '#0A1733', dim = 0.5 } = {},
  ) {
    const { body, long, front, rear } = vehicles[kind];
    const colours = `--paint: ${paint}; --accent: ${accent}`;
    const box = [-6, 0, long + 12, 400];
    const uses = body.map((id) => `<use href="#${id}"/>`).join('');
    const shade = (item, top = dim * 0.75, bottom = dim * 1.25) => tint(item, night, top, bottom);
    const shell = shade(await drawn(uses, box, (long + 12) * size, colours, wheels));
    const [frontWheel, rearWheel] = await Promise.all(
      ['front', 'rear'].map(async (name) => {
        const sharp = await drawn(`<use href="#wheel-${name}"/>`, [-53, -53, 106, 106], 106 * size, colours);
        // As an open shutter sees it.
        const blurred = layer(sharp.w, sharp.h, (ctx) => {
          ctx.translate(sharp.w / 2, sharp.h / 2);
          for (let i = 0; i < 6; i++) {
            ctx.save();
            ctx.rotate((i - 2.5) * 0.045);
            ctx.globalAlpha = 1 / (i + 1);
            put(ctx, sharp, -sharp.w / 2, -sharp.h / 2);
            ctx.restore();
          }
        });
        return { sharp: shade(sharp, dim, dim * 1.1), blurred: shade(blurred, dim, dim * 1.1) };
      }),
    );
    const draw = (ctx, x, y, turns = 0, { parked = false, bob = 0 } = {}) => {
      put(ctx, shell, x - 6 * size, y - 400 * size + bob);
      const wheel = (item, at) => {
        const { sharp, blurred } = item;
        ctx.save();
        ctx.translate(x + at * size, y - 52 * size);
        ctx.rotate(-turns * 2 * Math.PI);
        put(ctx, parked ? sharp : blurred, -sharp.w / 2, -sharp.h / 2);
        ctx.restore();
      };
      front.forEach((at) => wheel(frontWheel, at));
      rear.forEach((at) => wheel(rearWheel, at));
    };
    /** Its lamps: the headlamp's cone, the lit lamps themselves, the amber row along the sides, the red one behind. */
    const lights = (ctx, x, y, { head = 1, far = 260, amber = 1, tail = 1 } = {}) => {
      const at = (px, py) => [x + px * size, y - (400 - py) * size];
      if (head) {
        beam(ctx, ...at(14, 282), far, 0.486, 0.045, '#FFF1CF', head);
        glow(ctx, ...at(16, 281), 95 * size, '#FFF6E0', head);
        glow(ctx, ...at(-180, 402), 330 * size, '#FFE9B8', 0.5 * head, 0.12);
      }
      const row = long > 1000 ? [500, 700, 900, 1100, 1300, 1500, 1700] : [240];
      row.forEach((px) => glow(ctx, ...at(px, 276), 26 * size, '#FFA93B', amber));
      glow(ctx, ...at(long - 6, 300), 70 * size, '#FF3B30', tail);
    };
    return { draw, lights, long: long * size, tall: 400 * size, shell };
  }

  /** Mist: wide soft banks that drift by; a layer that comes round after its width. */
  function mist(seed, w, h, colour, count = 14, strength = 0.2) {
    const roll = dice(seed);
    return layer(w, h, (ctx) => {
      for (let i = 0; i < count; i++) {
        const [x, y, r] = [roll(0, w), roll(h * 0.35, h * 0.65), roll(w * 0.12, w * 0.3)];
        for (const shift of [-w, 0, w]) glow(ctx, x + shift, y, r, colour, strength, (h * 0.3) / r);
      }
    });
  }

  /** A lamp post whose arm reaches to the left. */
  function post(ctx, x, ground, tall, colour, arm = 18) {
    ctx.strokeStyle = colour;
    ctx.lineCap = 'round';
    ctx.lineWidth = tall / 60;
    ctx.beginPath();
    ctx.moveTo(x, ground);
    ctx.lineTo(x, ground - tall + 8);
    ctx.quadraticCurveTo(x, ground - tall, x - 8, ground - tall);
    ctx.lineTo(x - arm, ground - tall + 1);
    ctx.stroke();
  }

  return {
    scale,
    layer,
    put,
    roll,
    holdBack,
    gradient,
    fill,
    fade,
    glow,
    beam,
    hills,
    mirror,
    stars,
    drawn,
    tint,
    truck,
    mist,
    post,
  };
}
