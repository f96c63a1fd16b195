import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { PortalHost } from '@/components/dialogs/Portal';
import { toastShown } from '@/core/toast';

/** What the user has read in toasts; a test empties it as it begins. */
export const toasts: string[] = [];
toastShown.on((text) => toasts.push(text));

/** Draws something with a place for the dialogs that it opens. */
export const show = (element: ReactElement) =>
  render(
    <>
      {element}
      <PortalHost />
    </>,
  );

/** Lets time pass on the fake clock, and what it sets off. */
export const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

/** Presses what is called so; the fake clock runs. */
export async function press(label: string | RegExp) {
  fireEvent.press(screen.getByLabelText(label));
  await pass(10);
}

export const isBusy = (label: RegExp) => !!screen.getByLabelText(label).props.accessibilityState?.busy;
