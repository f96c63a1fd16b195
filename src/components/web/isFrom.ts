/** Scheme, host and port of a web address; a phone's own `URL` doesn't tell them. */
export const originOf = (url: string) => /^https?:\/\/[^/?#\\]+/i.exec(url.trim())?.[0].toLowerCase();

/** Whether the page at `url` belongs to that origin. */
export const isFrom = (origin: string | undefined, url: string) => !!origin && originOf(url) === origin;
