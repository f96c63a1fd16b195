/** Where an axis around these values begins and ends, with some air above and below. */
export const axisOf = (values: number[]) => ({
  min: Math.floor(Math.min(...values) / 12) * 10,
  max: Math.ceil(Math.max(...values) / 9.5) * 10,
});
