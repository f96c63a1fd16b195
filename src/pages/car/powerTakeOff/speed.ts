export const MAX_SPEED = 2000;

/** What the field shows after a key; a text that is no whole number is refused. */
export function typedSpeed(text: string, before: number) {
  if (!text) return 0;
  return /^\d+$/.test(text) ? parseInt(text, 10) : before;
}

/** The nearest speed below that the power take-off can run at. */
export const possibleSpeed = (speed: number) => Math.min(Math.max(Math.floor(speed / 10) * 10, 0), MAX_SPEED);
