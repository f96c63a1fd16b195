import { useEffect, useId, useLayoutEffect, type ReactNode } from 'react';
import { create } from 'zustand';
import { Boundary } from '@/components/page/Boundary';

/**
 * Draws its children over every screen, under the toasts. They stand outside the navigation tree:
 * what opens a screen from in there takes the navigation from its owner.
 */
const usePortal = create<{ entries: ReadonlyMap<string, ReactNode> }>(() => ({ entries: new Map() }));

function change(edit: (entries: Map<string, ReactNode>) => void) {
  const entries = new Map(usePortal.getState().entries);
  edit(entries);
  usePortal.setState({ entries });
}

export function Portal({ children }: { children: ReactNode }) {
  const id = useId();
  useLayoutEffect(() => change((entries) => entries.set(id, children)), [id, children]);
  useEffect(() => () => change((entries) => entries.delete(id)), [id]);
  return null;
}

export function PortalHost() {
  const entries = usePortal((state) => state.entries);
  return [...entries].map(([id, children]) => (
    <Boundary key={id} fallback={() => null}>
      {children}
    </Boundary>
  ));
}
