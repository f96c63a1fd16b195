export interface DownloadTask {
  /** The path of the file being written. */
  id: string;
  url: string;
  state: 'DOWNLOADING' | 'PAUSED' | 'DONE';
  bytesWritten: number;
  totalBytes: number;
  /** A fraction from 0 to 1. */
  progress(handler: (fraction: number) => void): DownloadTask;
  done(handler: () => void): DownloadTask;
  error(handler: (error: Error) => void): DownloadTask;
  resume(): void;
}

export interface DownloadOptions {
  id: string;
  url: string;
  destination: string;
}

/** The update package: its download, which outlives the app, and its hand-over to the system. */
export interface AppInstall {
  downloadApkFilePath: string;
  fileExists(path: string): Promise<boolean>;
  installApk(path: string): Promise<boolean>;
  /** Deletes the downloaded packages with such a file name. */
  deletePackages(isOld: (name: string) => boolean): void;
  /** The version inside a package file; empty when it can't be read. */
  getPathVersion(path: string): Promise<string>;
  openAPPStore(id: string): void;
  /** Goes on where an earlier download of the same file stopped; only one package is downloaded at a time. */
  download(options: DownloadOptions): DownloadTask;
  checkForExistingDownloads(): Promise<DownloadTask[]>;
  notification: {
    initNotification(): void;
    setDownloadProgress(percent: number): void;
    setDownloadNotificationCanClose(): void;
  };
}
