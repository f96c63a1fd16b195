import type { ComponentType } from 'react';

/** Reads QR codes: before the camera, or in a picture. */
export interface CodeReader {
  /** Fills its place with what the camera sees and reports each code, many times a second. */
  Camera: ComponentType<{ onCode: (text: string) => void }>;
  /** The text of the code in a picture file; nothing when there is none. */
  decode(path: string): Promise<string | undefined>;
}
