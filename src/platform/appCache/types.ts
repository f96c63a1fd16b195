/** Files that the app can fetch or draw again. */
export interface AppCache {
  /** The size in two parts, such as 12.5 and "MB". */
  getAppCacheSize(): Promise<[amount: number | string, unit: number | string]>;
  clearAppCache(): Promise<void>;
}

/** Bytes as a user reads them. */
export function sizeParts(bytes: number): [string, string] {
  const [amount, unit] = bytes < 1024 * 1024 ? [bytes / 1024, 'KB'] : [bytes / (1024 * 1024), 'MB'];
  return [amount.toFixed(1).replace(/\.0$/, ''), unit];
}
