import { createContext, useContext, type ReactNode } from 'react';

/** Given by each screen, tab and swiped page to what stands on it; a sheet stands over all of them. */
export const InFront = createContext(true);

/** Whether nothing covers the screen, tab or swiped page that this stands on. */
export const useIsInFront = () => useContext(InFront);

/** One of several parts of a screen that take turns. */
export const Side = ({ isShown, children }: { isShown: boolean; children: ReactNode }) => (
  <InFront.Provider value={useIsInFront() && isShown}>{children}</InFront.Provider>
);
