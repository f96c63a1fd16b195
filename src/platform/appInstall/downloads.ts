/*
 * Runs a package download and keeps its record in AsyncStorage, while the Transfer passed in moves
 * the bytes. A task begins paused; resume starts run, which compares the record, asks the transfer
 * how much is there and has it fetch the rest, with progress coming back through report. One key
 * holds the unfinished download, the other the path of the package that arrived whole. Failing
 * storage is swallowed: it can cost the resumption, but doesn't fail the download.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { whileHeard } from '../whileHeard';
import type { AppInstall, DownloadOptions, DownloadTask } from './types';

const STORED_UNDER = 'packageDownload';
const WHOLE_UNDER = 'downloadedPackage';
const SAVE_EVERY_MS = 500;

interface Download extends DownloadOptions {
  bytesWritten: number;
  totalBytes: number;
}

/** The server won't give the file, or not the rest of it: another try has to begin anew. */
export class DownloadRefused extends Error {}

export interface Transfer {
  /** How much of the file is already there. */
  bytesOf(download: Download): Promise<number>;
  /** Carries the download on from its `bytesWritten` to the end. */
  run(
    download: Download,
    onProgress: (bytesWritten: number, totalBytes: number) => void,
    signal: AbortSignal,
  ): Promise<void>;
}

/**
 * A record that is missing, unreadable or not JSON counts as none, and the download then begins at
 * 0.
 */
async function readStored(): Promise<Download | undefined> {
  try {
    const text = await AsyncStorage.getItem(STORED_UNDER);
    return text ? (JSON.parse(text) as Download) : undefined;
  } catch {
    return undefined;
  }
}
const store = (download: Download) =>
  AsyncStorage.setItem(STORED_UNDER, JSON.stringify(download)).catch(() => {});
const forget = () => AsyncStorage.removeItem(STORED_UNDER).catch(() => {});
/**
 * The path is stored rather than a flag, so a mark left by one package says nothing about another.
 */
const noteWhole = (path: string) => AsyncStorage.setItem(WHOLE_UNDER, path).catch(() => {});
const noteBegun = () => AsyncStorage.removeItem(WHOLE_UNDER).catch(() => {});

/** Whether the package there was downloaded to its end. */
export const isWhole = async (path: string) =>
  (await AsyncStorage.getItem(WHOLE_UNDER).catch(() => null)) === path;

/** The version that a package's path names. */
export const versionInName = (path: string) => /_([\d.]+)\.apk$/.exec(path)?.[1] ?? '';

/** One package download at a time, kept in writing so that the next run of the app can take it up again. */
export function createDownloads(
  transfer: Transfer,
): Pick<AppInstall, 'download' | 'checkForExistingDownloads'> {
  let current: { task: DownloadTask; stop(): void } | undefined;

  function createTask({ id, url, destination }: DownloadOptions, bytesWritten = 0, totalBytes = 0) {
    let abort = new AbortController();
    let onProgress = (_fraction: number) => {};
    let onDone = () => {};
    let onError = (_error: Error) => {};
    let savedAt = 0;

    const written = (): Download => ({
      id,
      url,
      destination,
      bytesWritten: task.bytesWritten,
      totalBytes: task.totalBytes,
    });

    // Each run checks the signal of its own start: once stopped, it calls no handler, even if its
    // transfer still ends or fails.
    async function run({ signal }: AbortController) {
      try {
        const stored = await readStored();
        // The same path with another url is another file; its bytes must not be continued.
        const started = stored?.id === id && stored.url === url ? stored : undefined;
        task.bytesWritten = started ? await transfer.bytesOf(started) : 0;
        task.totalBytes = started?.totalBytes ?? 0;
        await store(written());
        // A total of 0 means unknown and never counts as complete. With 100 of 100 bytes there,
        // the transfer is skipped and the task goes straight to done.
        const complete = task.totalBytes > 0 && task.bytesWritten >= task.totalBytes;
        if (!complete) {
          // Must come before the first byte is written, or a half-replaced file would still pass
          // as whole.
          await noteBegun();
          await whileHeard((hear) =>
            transfer.run(
              written(),
              (...progress) => {
                if (signal.aborted) return;
                hear();
                report(...progress);
              },
              signal,
            ),
          );
        }
        if (signal.aborted) return;
        task.state = 'DONE';
        // Noted as whole before the record goes: if the app ends in between, the next run finds a
        // complete download and notes it again. The handler comes last, so isWhole can already
        // answer it.
        await noteWhole(destination);
        await forget();
        onDone();
      } catch (error) {
        if (signal.aborted) return;
        // What still hangs on a dead line must not write into the next try's file.
        abort.abort();
        task.state = 'PAUSED';
        await (error instanceof DownloadRefused ? forget() : store(written()));
        onError(error instanceof Error ? error : new Error(String(error)));
      }
    }

    function report(bytesWritten: number, totalBytes: number) {
      Object.assign(task, { bytesWritten, totalBytes });
      // savedAt starts at 0, so the first report is saved at once and puts the total on record;
      // later ones are saved at most every 500 ms.
      if (Date.now() - savedAt >= SAVE_EVERY_MS) {
        savedAt = Date.now();
        void store(written());
      }
      if (totalBytes > 0) onProgress(bytesWritten / totalBytes);
    }

    const task: DownloadTask = {
      id,
      url,
      state: 'PAUSED',
      bytesWritten,
      totalBytes,
      progress(handler) {
        onProgress = handler;
        return task;
      },
      done(handler) {
        onDone = handler;
        return task;
      },
      error(handler) {
        onError = handler;
        return task;
      },
      resume() {
        if (task.state !== 'PAUSED') return;
        task.state = 'DOWNLOADING';
        // An aborted controller can't be used again, so each start gets a new one; stop reads this
        // variable and reaches the latest.
        abort = new AbortController();
        void run(abort);
      },
    };
    // Whoever creates a task stops the one before it, so two transfers don't write at once.
    current?.stop();
    current = { task, stop: () => abort.abort() };
    return task;
  }

  return {
    download(options) {
      const task =
        current?.task.id === options.id && current.task.state === 'DOWNLOADING'
          ? current.task
          : createTask(options);
      // run first waits for storage, so handlers chained onto the returned task are in place
      // before anything is reported.
      task.resume();
      return task;
    },

    async checkForExistingDownloads() {
      if (current?.task.state === 'DOWNLOADING') return [current.task];
      const stored = await readStored();
      if (!stored) return [];
      // The task found here is paused; nothing is fetched until the caller resumes it.
      return [createTask(stored, await transfer.bytesOf(stored), stored.totalBytes)];
    },
  };
}
