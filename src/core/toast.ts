import { createEvent } from './event';
import { isYounger } from './time';

interface ToastOptions {
  place?: 'top' | 'middle' | 'bottom';
  ms?: number;
  /** It is to be read: for its time `leaveToast` leaves it there, and `showNotice` stands under it. */
  isFirm?: boolean;
}

export interface Toast extends ToastOptions {
  text: string;
  ms: number;
  /** Stands over the text, in the middle of the screen. */
  sign?: 'loading' | 'done' | 'failed';
}

/** Each text that the user gets to read. */
export const toastShown = createEvent<string>();
/** What stands on screen from now on: heard by the toast host that the root component places over every screen. */
export const toastChanged = createEvent<Toast | undefined>();

let current: Toast | undefined;
let shownAt = 0;
const isFirmShown = () => !!current?.isFirm && isYounger(shownAt, current.ms);

/** Takes the place of any other toast; what it gives removes this one, and none that came since. */
function put(toast: Toast) {
  current = toast;
  shownAt = Date.now();
  toastChanged.emit(toast);
  toastShown.emit(toast.text);
  return () => void (current === toast && removeToast());
}

/** One line at the bottom of the screen for 2 seconds, unless told otherwise. */
export function showToast(text: string, { place = 'bottom', ms = 2000, isFirm }: ToastOptions = {}) {
  put({ text: String(text ?? ''), place, ms, isFirm });
}

/** Something has changed by itself: that must not cover what the user has asked for. */
export function showNotice(text: string) {
  if (current && isFirmShown()) put({ ...current, text: `${current.text}\n${text}` });
  else showToast(text);
}

/**
 * Says what runs until it is removed or another toast comes.
 *
 *     const remove = showLoading('预约中...');
 *     try { accepted(await upgradeConfirm(task), '预约升级失败'); } finally { remove(); }
 */
export const showLoading = (text: string) => put({ text, place: 'middle', ms: Infinity, sign: 'loading' });

export const showSuccess = (text: string) => void put({ text, place: 'middle', ms: 2000, sign: 'done' });
export const showFailure = (text: string) => void put({ text, place: 'middle', ms: 2000, sign: 'failed' });

/** A change that its user has counted on has failed. */
export const changeFailed = createEvent<string>();

/**
 * For a user who has gone on since: it covers none of what he does now, stands with others of its kind until all can
 * have been read, and waits for his return from other apps, however late.
 */
export function tellFailedChange(text: string) {
  changeFailed.emit(text);
  toastShown.emit(text);
}

/** Whatever toast is on screen goes. */
export function removeToast() {
  current = undefined;
  toastChanged.emit(undefined);
}

/** The user leaves the screen that the toast was about. */
export const leaveToast = () => void (isFirmShown() || removeToast());

/** Something to press has come to stand where toasts do: the one on screen goes to the top. */
export const toastInTheWay = createEvent();

const feet = new Set<number>();
/** The height that toasts leave free at the foot of the screen, or on top of the keyboard, for texts to be read there. */
export const toastFoot = () => Math.max(0, ...feet);
/** For as long as a screen has such texts; gives what ends it. */
export function keepToastsAbove(height: number) {
  feet.add(height);
  return () => void feet.delete(height);
}
