/** Figures in megabytes, as the phone's system gives them; nothing where it gives none. */
export interface Memory {
  getAppMemoryInfo(): Promise<Record<string, number> | undefined>;
}
