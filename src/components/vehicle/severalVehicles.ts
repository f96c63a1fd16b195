/** Vehicles in one short line: the first by its plate, and how many there are. */
export const severalVehicles = ([first = '', ...others]: string[]) =>
  others.length ? `${first}等${others.length + 1}辆车` : first;
