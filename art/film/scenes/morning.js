import { dice, swell, width } from '../stage.js';

/** Nothing to hold back: the header's icons stand on its darkest part. */
export const texts = [];

/** A still: the next morning, behind the badge card; dark only where the header stands. */
export default async function morning(stage) {
  const { fill, fade, glow, hills } = stage;
  return (ctx) => {
    fill(ctx, [
      [0, '#14305E'],
      [0.14, '#2F5E9E'],
      [0.36, '#7FA6CF'],
      [0.58, '#F3C7A4'],
      [0.7, '#FFE2BC'],
    ]);
    const roll = dice(25);
    for (let i = 0; i < 30; i++) {
      const y = roll(120, 560);
      glow(ctx, roll(-20, width + 20), y, roll(50, 140), y > 330 ? '#FFE9D2' : '#6C9ACB', 0.36, 0.07);
    }
    glow(ctx, 318, 560, 240, '#FFF6DC', 0.95);
    ctx.fillStyle = '#FFFBEC';
    ctx.beginPath();
    ctx.arc(318, 560, 30, 0, 7);
    ctx.fill();
    hills(ctx, width, 636, 66, swell(4, 1), '#EBC7A6');
    hills(ctx, width, 668, 56, swell(21, 2), '#F2D6B4');
    hills(ctx, width, 706, 50, swell(33, 1), '#F8E4C6');
    for (let i = 0; i < 22; i++)
      glow(ctx, roll(0, width), roll(640, 740), roll(60, 130), '#FFF8EA', 0.5, 0.14);
    fade(ctx, '#FFF6E6', [0, 1], 690, 812);
  };
}
