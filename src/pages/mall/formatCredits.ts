/** A change of points with its sign: "+30", -120, "0". */
export function formatCredits(value?: number | null) {
  if (value === undefined || value === null) return '--';
  if (value === 0) return '0';
  return value > 0 ? `+${value}` : value;
}
