import type { Cloud } from './context';

/** Whether this is the address of a picture that the app has put into the object storage. */
export function isUploaded({ uploads }: Cloud, address?: string) {
  const name = address?.split('/static/')[1];
  return name !== undefined && uploads.has(name);
}
