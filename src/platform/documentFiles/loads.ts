import { whileHeard } from '../whileHeard';
import type { OnProgress } from './types';

type Load<T> = (address: string, onProgress: OnProgress, signal: AbortSignal) => Promise<T>;

/** One load of an address at a time: whoever asks meanwhile shares it, and hears how far it has come. */
export function sharedLoads<T>(load: Load<T>) {
  const running = new Map<string, { outcome: Promise<T>; listeners: OnProgress[] }>();

  function start(address: string) {
    const listeners: OnProgress[] = [];
    const line = new AbortController();
    const outcome = whileHeard((hear) =>
      load(
        address,
        (fraction) => {
          hear();
          listeners.forEach((listener) => listener(fraction));
        },
        line.signal,
      ),
    ).finally(() => {
      running.delete(address);
      // What hangs on a dead line must write into no later load's file.
      line.abort();
    });
    return { outcome, listeners };
  }

  return (address: string, onProgress?: OnProgress) => {
    const current = running.get(address) ?? start(address);
    running.set(address, current);
    if (onProgress) current.listeners.push(onProgress);
    return current.outcome;
  };
}

/** The sign with which every PDF file begins: a login page of some wireless network has none. */
export function checkBeginning(bytes: Uint8Array) {
  if (!String.fromCharCode(...bytes).includes('%PDF-')) throw new Error('不是 PDF 文件');
}
export const BEGINNING = 1024;

const PIECE = 8192;
export function base64Of(bytes: Uint8Array) {
  let binary = '';
  for (let at = 0; at < bytes.length; at += PIECE) {
    // Phones take seven times as long to spread them.
    binary += String.fromCharCode.apply(null, bytes.subarray(at, at + PIECE) as unknown as number[]);
  }
  return btoa(binary);
}
