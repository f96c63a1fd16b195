/** What a charge has gained; in floating point 80.1 less 20.3 has fifteen decimals. */
export const socDifference = (start?: number, end?: number) =>
  start === undefined || end === undefined ? '--' : `${Number((end - start).toFixed(1))}%`;
