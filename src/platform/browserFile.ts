/**
 * A browser's stand-in for the path of a local file: an address that images and requests can read,
 * with a random name and the file's extension behind the "#", where a path would have them.
 */
export const localFileOf = (content: Blob, extension: string) =>
  `${URL.createObjectURL(content)}#${crypto.randomUUID()}.${extension}`;
