/** The phone builds carry the figures' font from the first frame on. */
export const addFonts = () => {};
