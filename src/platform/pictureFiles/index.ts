import { PixelRatio, Platform } from 'react-native';
import { encodedAddress } from '../encodedAddress';
import type { PictureFiles } from './types';

const ALBUM = 'pic';
/** Another app may still read a picture that it was handed. */
const KEPT_MS = 24 * 60 * 60 * 1000;

/** A new name in a folder that other apps can be given files from; what lies there from former days goes. */
async function newFile() {
  const { Directory, File, Paths } = await import('expo-file-system');
  // iPhones show the app's documents to the user, who has no use for these.
  const folder = new Directory(Platform.OS === 'ios' ? Paths.cache : Paths.document, 'pictures');
  folder.create({ intermediates: true, idempotent: true });
  for (const file of folder.list()) {
    if (Date.now() - Number(/\d+/.exec(file.name)) > KEPT_MS) file.delete();
  }
  return new File(folder, `${Date.now()}.png`);
}

export const pictureFiles: PictureFiles = {
  async capture(view, { width, height }) {
    const { captureRef } = await import('react-native-view-shot');
    // iOS counts the size in points.
    const unit = Platform.OS === 'ios' ? PixelRatio.get() : 1;
    const drawn = await captureRef(view, { format: 'png', width: width / unit, height: height / unit });
    const { File } = await import('expo-file-system');
    const file = await newFile();
    await new File(drawn.startsWith('file:') ? drawn : `file://${drawn}`).move(file);
    return file.uri;
  },

  async load(address) {
    const { File } = await import('expo-file-system');
    const file = await newFile();
    return (await File.downloadFileAsync(encodedAddress(address), file, { idempotent: true })).uri;
  },

  async saveToAlbum(file) {
    const { Album, Asset, requestPermissionsAsync } = await import('expo-media-library');
    if (Platform.OS === 'android') {
      await Album.create(ALBUM, [file]);
      return true;
    }
    // An album of its own would need the right to see all the user's pictures.
    if (!(await requestPermissionsAsync(true)).granted) return false;
    await Asset.create(file);
    return true;
  },
};
