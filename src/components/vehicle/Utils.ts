import { colors } from '@/core/colors';
type StateOfCharge = number | null | undefined;

const LOW = 30;
const FULL = 100;

/** How a state of charge in percent is written; vehicles report 255 where they can't tell it. */
export const Utils = {
  getSoc(value: StateOfCharge): string {
    if (value === null || value === undefined || value > FULL) return '--';
    return Number.isInteger(value) ? String(value) : (Math.round(value * 10) / 10).toFixed(1);
  },

  getSocColor(value: StateOfCharge): string {
    const percent = value === null ? 0 : (value ?? FULL);
    if (percent > FULL) return '#F00';
    return percent < LOW ? colors.red : colors.green;
  },
};
