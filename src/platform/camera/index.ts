import type { ImagePickerAsset, ImagePickerOptions, ImagePickerResult } from 'expo-image-picker';
import { permissions } from '../permissions';
import type { Camera, Picture, PictureAnswer, PictureOptions } from './types';

const asError = (error: unknown) => (error instanceof Error ? error : new Error(String(error)));

async function pictureOf(asset: ImagePickerAsset, { maxSide, quality }: PictureOptions): Promise<Picture> {
  const { File } = await import('expo-file-system');
  if (maxSide && Math.max(asset.width, asset.height) > maxSide) {
    const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
    const side = asset.width >= asset.height ? { width: maxSide } : { height: maxSide };
    const smaller = await ImageManipulator.manipulate(asset.uri).resize(side).renderAsync();
    const saved = await smaller.saveAsync({ format: SaveFormat.JPEG, compress: quality ?? 1, base64: true });
    return {
      path: saved.uri,
      size: new File(saved.uri).size,
      mime: 'image/jpeg',
      data: saved.base64 ?? '',
    };
  }
  const file = new File(asset.uri);
  return {
    path: asset.uri,
    size: asset.fileSize ?? file.size,
    mime: asset.mimeType ?? 'image/jpeg',
    data: asset.base64 ?? (await file.base64()),
  };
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
    const { launchCameraAsync } = await import('expo-image-picker');
    return pick(options, launchCameraAsync);
  },
  // The system's own picker hands over only what the user chose, so it needs no permission.
  async pickPicture(options = {}) {
    const { launchImageLibraryAsync } = await import('expo-image-picker');
    return pick(options, launchImageLibraryAsync);
  },
};
