export interface PictureOptions {
  /** Offers a cropping step, with a free frame or a square one. The browser has none: it takes the middle square. */
  cropping?: boolean | 'square';
  /** 0 to 1 */
  quality?: number;
  /** Larger pictures are made smaller: the longest side, in pixels. */
  maxSide?: number;
}

export interface Picture {
  /** The local file, as the object storage takes it. */
  path: string;
  /** In bytes. */
  size: number;
  mime: string;
  /** The content as Base64 text. */
  data: string;
}

export type PictureAnswer = { picture: Picture } | { failure: 'cancelled' | 'permission' } | { error: Error };

/** One picture, new or from the album. */
export interface Camera {
  takePicture(options?: PictureOptions): Promise<PictureAnswer>;
  pickPicture(options?: PictureOptions): Promise<PictureAnswer>;
}
