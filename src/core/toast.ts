import { createEvent } from './event';

/** Heard by the toast host that the root component places over every screen. */
export const toastShown = createEvent<string>();

/** One line at the bottom of the screen for 2 seconds, in place of any other. */
export const showToast = (text: string) => toastShown.emit(String(text ?? ''));
