/** Two taps within this time are one press. */
export const DOUBLE_TAP_MS = 350;
