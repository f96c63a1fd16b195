/*
 * Keeps the ordered faults in a list and hands out the first one that fits a happening, until its
 * `times` are used up. Orders and happenings are both normalised before they are compared, so
 * either may be written in the short or the long form.
 */
import type { Fault, Faults } from './context';
import { apiPath } from './paths';

/** "post /app-api/user/info?x=1" and "POST /app/app-foundation/v1.0/user/info" mean the same. */
function normalised(match: string) {
  const [method, address] = match.trim().split(/\s+/);
  return address ? `${method.toUpperCase()} ${apiPath(address)}` : method;
}

/** Of an address its last part is enough: "GET /user/info". */
function isMeant(match: string, happening: string) {
  // "socket" and "key" have no path, so they fit only when equal.
  const [method, path] = match.split(' ');
  return (
    match === happening ||
    (path?.startsWith('/') && happening.startsWith(`${method} `) && happening.endsWith(path))
  );
}

export function createFaults(): Faults & { clear(): void } {
  let faults: Fault[] = [];
  return {
    add: (fault) => void faults.push({ ...fault, match: normalised(fault.match), times: fault.times ?? 1 }),
    take(happening) {
      const wanted = normalised(happening);
      const fault = faults.find(({ match }) => isMeant(match, wanted));
      if (!fault) return undefined;
      // Ordered with `times: 2`, a fault goes to 1, then to 0, and leaves the list with its second
      // use.
      fault.times = (fault.times ?? 1) - 1;
      if (fault.times <= 0) faults = faults.filter((other) => other !== fault);
      return fault;
    },
    clear: () => void (faults = []),
  };
}
