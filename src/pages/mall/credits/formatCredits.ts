/** A change of points with its sign, the way every list of the mall writes it. */
export function formatCredits(value: number | undefined | null) {
  if (value === undefined || value === null) return '--';
  return value > 0 ? `+${value}` : String(value || 0);
}
