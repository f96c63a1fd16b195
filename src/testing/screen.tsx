import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { PortalHost } from '@/components/dialogs/Portal';
import { noteAnswer, noteLoss } from '@/core/reachability';
import { getScaleWidth } from '@/core/scale';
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

/** The cloud can't be reached, and answers again. */
export async function leaveDeadSpot() {
  act(() => {
    [1, 2].forEach(() => noteLoss(Date.now()));
    noteAnswer();
  });
  await pass(300);
}

/** Presses what is called so, or shows it; the fake clock runs. */
export async function press(name: string | RegExp) {
  fireEvent.press(screen.queryByLabelText(name) ?? screen.getByText(name));
  await pass(10);
}

/** Turns a wheel by finger to the row that reads so, and lets go: it still swings until 120 ms have passed. */
export function turn(wheel: string, text: string) {
  const rows = within(screen.getByLabelText(wheel)).getAllByRole('radio');
  const row = rows.findIndex((found) => within(found).queryByText(text));
  if (row < 0) throw new Error(`${wheel} offers no ${text}`);
  fireEvent(rows[row], 'scrollBeginDrag');
  fireEvent.scroll(rows[row], { nativeEvent: { contentOffset: { y: row * getScaleWidth(44) } } });
  fireEvent(rows[row], 'scrollEndDrag');
}

export const isBusy = (label: RegExp) => !!screen.getByLabelText(label).props.accessibilityState?.busy;
