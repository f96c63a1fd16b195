import type { View } from 'react-native';

/** Pictures as local files. */
export interface PictureFiles {
  /** What a view shows, as a PNG file of exactly so many pixels. */
  capture(view: View, pixels: { width: number; height: number }): Promise<string>;
  /** The picture behind an address; rejects unless it is there. */
  load(address: string): Promise<string>;
  /** Puts a picture into the phone's photo album; false when the user doesn't allow it. */
  saveToAlbum(file: string): Promise<boolean>;
}
