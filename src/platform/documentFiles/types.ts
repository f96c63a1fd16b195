/** A PDF file that the phone holds. */
export interface LocalDocument {
  size: number;
  /** The bytes from one place up to another in base 64, the form in which a web view can be given them. */
  read(from: number, to: number): Promise<string>;
}

export type OnProgress = (fraction: number) => void;

export interface DocumentFiles {
  /** The copy that an earlier load of the address has left, else a fresh one; rejects when it can't be had. */
  load(address: string, onProgress?: OnProgress): Promise<LocalDocument>;
  /** Drops the copy: it can't be read after all. */
  forget(address: string): Promise<void>;
  /**
   * Puts the file where the user's file browser shows it, named after the present moment. Android has a common folder
   * for downloads and one for documents; iOS shows the app's own documents.
   */
  save(address: string, folder: 'downloads' | 'documents'): Promise<void>;
}
