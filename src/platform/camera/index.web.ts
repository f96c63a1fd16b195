/*
 * Gets one picture through the browser's file input and returns it as an address, a size, a type
 * and Base64 text. pick waits for the choice, then pictureOf sends the file through compressed,
 * which crops and shrinks it on a canvas where the options ask for it. A cancelled choice and an
 * unreadable picture come back as answers, not as rejections.
 */
import { localFileOf } from '../browserFile';
import { permissions } from '../permissions';
import type { Camera, Picture, PictureAnswer, PictureOptions } from './types';

function chooseFile(capture: boolean) {
  return new Promise<File | undefined>((resolve) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = 'image/*';
    // A phone's browser then opens the camera; a computer's shows its files.
    if (capture) input.setAttribute('capture', 'environment');
    input.onchange = () => resolve(input.files?.[0]);
    // Without this the promise would stay open once the user closes the dialog.
    input.oncancel = () => resolve(undefined);
    input.click();
  });
}

const base64Of = (content: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    // Drops the data URL's head: "data:image/png;base64,AAAA" leaves "AAAA".
    reader.onload = () => resolve(String(reader.result).replace(/^.*?,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(content);
  });

async function compressed(
  file: File,
  { cropping, maxSide = Infinity, quality = 1 }: PictureOptions,
): Promise<Blob> {
  const image = await createImageBitmap(file);
  const side = Math.min(image.width, image.height);
  const [width, height] = cropping === 'square' ? [side, side] : [image.width, image.height];
  // Never above 1, so small pictures aren't enlarged. A 4000 by 3000 picture, cropped square with
  // maxSide 1000, gives side 3000 and factor 1/3: a 1000 by 1000 canvas filled from left 500, top
  // 0.
  const factor = Math.min(1, maxSide / Math.max(width, height));
  // With nothing to change, the file keeps its own format and isn't encoded a second time.
  if (factor === 1 && quality === 1 && width === image.width && height === image.height) return file;
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(width * factor);
  canvas.height = Math.round(height * factor);
  const [left, top] = [(image.width - width) / 2, (image.height - height) / 2];
  canvas.getContext('2d')?.drawImage(image, left, top, width, height, 0, 0, canvas.width, canvas.height);
  const smaller = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/jpeg', quality));
  // toBlob yields null when it can't encode the canvas; the chosen file then serves as it is.
  return smaller ?? file;
}

async function pictureOf(file: File, options: PictureOptions): Promise<Picture> {
  const content = await compressed(file, options);
  // image/jpeg gives "jpg", image/png gives "png", and a file without a type falls back to "jpg".
  const extension = content.type.replace('image/', '').replace('jpeg', 'jpg') || 'jpg';
  return {
    path: localFileOf(content, extension),
    size: content.size,
    mime: content.type,
    data: await base64Of(content),
  };
}

async function pick(capture: boolean, options: PictureOptions): Promise<PictureAnswer> {
  const file = await chooseFile(capture);
  if (!file) return { failure: 'cancelled' };
  try {
    return { picture: await pictureOf(file, options) };
  } catch {
    return { error: new Error('无法读取该图片') };
  }
}

export const camera: Camera = {
  async takePicture(options = {}) {
    if ((await permissions.request(['camera'])).camera !== 'granted') return { failure: 'permission' };
    return pick(true, options);
  },
  pickPicture: (options = {}) => pick(false, options),
};
