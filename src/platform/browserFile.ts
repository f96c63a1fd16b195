/**
 * A browser's stand-in for the path of a local file: an address that images and requests can read,
 * with a random name and the file's extension behind the "#", where a path would have them.
 */
export const localFileOf = (content: Blob, extension: string) =>
  `${URL.createObjectURL(content)}#${crypto.randomUUID()}.${extension}`;

/** Puts the file behind an address into the browser's folder for downloads, named after the present moment. */
export const saveDownload = (href: string, extension: string) =>
  Object.assign(document.createElement('a'), { href, download: `${Date.now()}.${extension}` }).click();
