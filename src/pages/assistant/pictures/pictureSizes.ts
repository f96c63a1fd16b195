import { Image } from 'react-native';
import { createEvent } from '@/core/event';
import { logWarn } from '@/core/log';
import { getScaleWidth } from '@/core/scale';

export interface Size {
  width: number;
  height: number;
}

const CAP = getScaleWidth(160);
const REDRAW_MS = 100;
const TRIM_MS = 300000;
const KEPT = 100;

/**
 * How large a picture is drawn: as measured, else as its address says ("…,w_320,h_240"). One that says nothing takes no
 * room until it is measured.
 */
export function parseImageDimensions(address: string, cap: number, measured?: Size): Size {
  const marked = (mark: string) => Number(new RegExp(`${mark}_(\\d+)`).exec(address)?.[1] ?? cap);
  const isMeasured = !!measured && measured.width > 0 && measured.height > 0;
  const { width, height } = isMeasured ? measured : { width: marked('w'), height: marked('h') };
  if (!isMeasured && width === cap && height === cap) return { width: 0, height: 0 };
  return width > cap ? { width: cap, height: Math.round((height * cap) / width) } : { width, height };
}

const getImageSize = (address: string) =>
  new Promise<Size>((resolve, reject) =>
    Image.getSize(address, (width, height) => resolve({ width, height }), reject),
  );

export type PictureSizes = ReturnType<typeof createPictureSizes>;

/** Measures each picture once, and has several that are measured at nearly the same time drawn in one go. */
export function createPictureSizes(measure = getImageSize) {
  /** In the order they came; one without a size is being measured. */
  const sizes = new Map<string, Size | undefined>();
  const redraw = createEvent();
  let version = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;

  return {
    redraw,
    version: () => version,
    of: (address: string) => sizes.get(address) ?? parseImageDimensions(address, CAP),
    async prepare(address: string) {
      if (sizes.has(address)) return;
      sizes.set(address, undefined);
      try {
        const size = parseImageDimensions(address, CAP, await measure(address));
        if (!sizes.has(address)) return;
        sizes.set(address, size);
        clearTimeout(timer);
        timer = setTimeout(() => {
          version++;
          redraw.emit();
        }, REDRAW_MS);
      } catch (error) {
        sizes.delete(address);
        logWarn('[assistant] picture', error);
      }
    },
    /** Forgets the oldest now and then; gives what ends that. */
    trim() {
      const trimming = setInterval(() => {
        [...sizes.keys()].slice(0, -KEPT).forEach((address) => sizes.delete(address));
      }, TRIM_MS);
      return () => {
        clearInterval(trimming);
        clearTimeout(timer);
      };
    },
  };
}
