/*
 * Draws views and downloads pictures into local browser files, whose addresses can then be passed
 * to `saveToAlbum`.
 */
import { localFileOf, saveDownload } from '../browserFile';
import type { PictureFiles } from './types';

export const pictureFiles: PictureFiles = {
  async capture(view, { width, height }) {
    const { domToCanvas } = await import('modern-screenshot');
    const element = view as unknown as HTMLElement;
    // Its own size, also where the screen shows it smaller.
    const { offsetWidth, offsetHeight } = element;
    // The scale comes from the width alone: 1080 pixels wanted from an element 360 wide give 3.
    const drawn = await domToCanvas(element, {
      width: offsetWidth,
      height: offsetHeight,
      scale: width / offsetWidth,
    });
    // The second canvas forces the exact size. An element of 360 by 641 drawn at scale 3 is 1923
    // high, and is squeezed here to a wanted 1920.
    const canvas = Object.assign(document.createElement('canvas'), { width, height });
    canvas.getContext('2d')?.drawImage(drawn, 0, 0, width, height);
    const picture = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/png'));
    if (!picture) throw new Error('无法生成图片');
    return localFileOf(picture, 'png');
  },

  async load(address) {
    const reply = await fetch(address);
    // `fetch` also resolves for a 404, whose body would otherwise be kept as a picture.
    if (!reply.ok) throw new Error(`无法下载图片（${reply.status}）`);
    return localFileOf(await reply.blob(), 'png');
  },

  /** A browser's album is its folder for downloads. */
  async saveToAlbum(file) {
    saveDownload(file, 'png');
    return true;
  },
};
