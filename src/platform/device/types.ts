export interface Device {
  /** The app's version name, such as "2.15.0". */
  version: string;
  brand: string;
  model: string;
  systemName: string;
  systemVersion: string;
  /** Android's API level; 0 elsewhere. */
  apiLevel: number;
  /** Identifies this installation to the cloud. */
  getId(): Promise<string>;
}
