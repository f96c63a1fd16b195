import yard from './yard.js';

/** A still for whoever opens a shared link: the cover with its title, as high as a browser's window. */
export const tall = 667;
/** Its title is part of the picture. */
export const texts = [];

export default async function cover(stage) {
  const draw = await yard(stage);
  const title = await createImageBitmap(await (await fetch('/title.png')).blob());
  return (ctx) => {
    ctx.translate(0, -76);
    draw(ctx, 0);
    ctx.drawImage(title, 0, 92, 375, 300);
  };
}
