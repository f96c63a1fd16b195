import { readTable, type DriveOn } from './table';

export const faults = readTable('faults.txt').map(({ cells }) => {
  const [code, driveOn, node, description, scheme] = cells;
  const [spn, fmi] = code.split(' ');
  return { spn, fmi, driveOn: driveOn as DriveOn, node, description, scheme };
});
