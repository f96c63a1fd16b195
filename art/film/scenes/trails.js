/*
 * Paints sky, hills and ground, then 64 light trails, each an outline carried through one
 * perspective function and blended by screen; the seeded dice make every call give the same
 * picture.
 */
import { dice, rgba, swell, width } from '../stage.js';

/** A still: a year of lights on one road, behind the progress bar. */
export default async function trails(stage) {
  const { fill, glow, hills } = stage;
  return (ctx) => {
    fill(ctx, [
      [0, '#040817'],
      [0.45, '#0B1738'],
      [0.68, '#1B2F62'],
      [0.735, '#5A4A78'],
      [0.765, '#D98A6A'],
    ]);
    stage.stars(19, 150, 560)(ctx, 0);
    glow(ctx, 210, 622, 190, '#FFB47A', 0.7, 0.24);
    hills(ctx, width, 628, 70, swell(5, 1), '#26305C');
    hills(ctx, width, 642, 44, swell(9, 2), '#151C40');
    fill(
      ctx,
      [
        [0, '#10173A'],
        [1, '#04060F'],
      ],
      632,
      812,
    );
    const roll = dice(2);
    // Depth runs from the horizon to the eye; the road swings once to each side.
    const at = (lane, depth) => {
      // Squaring packs the distance together at the horizon: depth 0.5 lies at y 678.5 and depth 1
      // at 812, while a lane of 80 is shifted by 42 points, then by 168.
      const near = depth * depth;
      return [
        212 - 96 * Math.sin(depth * 3.1) * near ** 0.5 * (1 - depth * 0.4) + lane * near * 2.1 - 46 * near,
        634 + 178 * near,
      ];
    };
    ctx.globalCompositeOperation = 'screen';
    for (let i = 0; i < 64; i++) {
      const away = i % 2;
      const lane = (away ? 1 : -1) * roll(14, 92);
      const colour = away
        ? ['#FF3B30', '#FF6A45', '#FF9A4A'][i % 3]
        : ['#FFF1CF', '#BFE0FF', '#FFD9A0'][i % 3];
      for (const [wide, strength] of [
        [5, 0.1],
        [1.7, 0.6],
      ]) {
        ctx.fillStyle = stage.gradient(ctx, 0, 634, 0, 812, [
          [0, rgba(colour, strength * 0.35)],
          [1, rgba(colour, strength)],
        ]);
        ctx.beginPath();
        // The last depth is 1.03, so a trail ends at about y 823, below the picture.
        const depths = Array.from({ length: 41 }, (_, step) => 0.03 + step * 0.025);
        for (const depth of depths)
          ctx.lineTo(at(lane, depth)[0] - wide * 0.5 * (0.12 + depth), at(lane, depth)[1]);
        // Reversed in place, to come back along the other edge and close the outline; the list is
        // built anew for each pass.
        for (const depth of depths.reverse())
          ctx.lineTo(at(lane, depth)[0] + wide * 0.5 * (0.12 + depth), at(lane, depth)[1]);
        ctx.fill();
      }
    }
    ctx.globalCompositeOperation = 'source-over';
  };
}
