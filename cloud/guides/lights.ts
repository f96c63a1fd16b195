import { readTable, type DriveOn } from './table';

export const lights = readTable('lights.txt').map(({ heading, cells }) => {
  const [picture, driveOn, name, meaning, advice] = cells;
  /** The colour's number, red first. */
  const colour = heading.split(' ')[0];
  return { colour, picture, driveOn: driveOn as DriveOn, name, meaning, advice };
});
