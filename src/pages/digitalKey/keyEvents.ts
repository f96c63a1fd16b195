import { createEvent } from '@/core/event';

/** A key was given to somebody, or may have been: the lists of keys load again. */
export const innerShareDigitalKeySuccess = createEvent<'digital'>();

/** Somebody was picked from the phone's contacts. */
export const contactSelected = createEvent<{ name: string; phone: string }>();
