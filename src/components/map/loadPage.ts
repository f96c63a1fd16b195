/** The page brings the map's library, so it loads when the first map opens. */
export const loadPage = async () => (await import('./MapPage')).default;
