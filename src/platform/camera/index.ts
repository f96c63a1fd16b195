import { File } from 'expo-file-system';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import {
  launchCameraAsync,
  launchImageLibraryAsync,
  type ImagePickerAsset,
  type ImagePickerOptions,
  type ImagePickerResult,
} from 'expo-image-picker';
import { permissions } from '../permissions';
import type { Camera, Picture, PictureAnswer, PictureOptions } from './types';

const JPEG = 'image/jpeg';

const asError = (error: unknown) => (error instanceof Error ? error : new Error(String(error)));

/** Always a JPEG: albums hold kinds that most browsers can't show, iPhones' above all. */
async function pictureOf(
  asset: ImagePickerAsset,
  { maxSide = Infinity, quality = 1 }: PictureOptions,
): Promise<Picture> {
  const isLarge = Math.max(asset.width, asset.height) > maxSide;
  if (!isLarge && asset.mimeType === JPEG) {
    const file = new File(asset.uri);
    const data = asset.base64 ?? (await file.base64());
    return { path: asset.uri, size: asset.fileSize ?? file.size, mime: JPEG, data };
  }
  const picture = ImageManipulator.manipulate(asset.uri);
  if (isLarge) picture.resize(asset.width >= asset.height ? { width: maxSide } : { height: maxSide });
  const drawn = await picture.renderAsync();
  const { uri, base64 } = await drawn.saveAsync({ format: SaveFormat.JPEG, compress: quality, base64: true });
  // The picker's copy: an identity card may be on it. Of a file whose kind it can't tell, Android's picker makes none and
  // gives the user's own: that one stays.
  if (asset.uri.startsWith('file:')) new File(asset.uri).delete();
  return { path: uri, size: new File(uri).size, mime: JPEG, data: base64 ?? '' };
}

async function pick(
  options: PictureOptions,
  open: (options: ImagePickerOptions) => Promise<ImagePickerResult>,
): Promise<PictureAnswer> {
  try {
    const { canceled, assets } = await open({
      mediaTypes: ['images'],
      allowsEditing: !!options.cropping,
      aspect: options.cropping === 'square' ? [1, 1] : undefined,
      quality: options.quality ?? 1,
      base64: true,
    });
    return canceled ? { failure: 'cancelled' } : { picture: await pictureOf(assets[0], options) };
  } catch (error) {
    return { error: asError(error) };
  }
}

export const camera: Camera = {
  async takePicture(options = {}) {
    if ((await permissions.request(['camera'])).camera !== 'granted') return { failure: 'permission' };
    return pick(options, launchCameraAsync);
  },
  // The system's own picker hands over only what the user chose, so it needs no permission.
  pickPicture: (options = {}) => pick(options, launchImageLibraryAsync),
};
