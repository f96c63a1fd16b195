/** The app writes some addresses in a short form, and sends them in full. */
export const inFull = (address: string) => address.replace(/^\/app-api\//, '/app/app-foundation/v1.0/');

/** The API's path of an address, without query. */
export const apiPath = (address: string) => inFull(address.split('?')[0]);

const cloudPaths =
  /^\/(api|app|app-api|app-socket|dv207|key-service|map|object-storage|pages|pictures|static)\//;

/** What a phone reaches only with a network. The app's own files, its Bluetooth and the desk are not among it. */
export const needsNetwork = (address: string) => cloudPaths.test(address);
