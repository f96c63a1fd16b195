import { useState } from 'react';
import { navigateTo, type NaviTarget } from './mapHandoff';
import { NaviToModal } from './NaviToModal';

/**
 * The way to a station or dealer, by the map app that the user chooses:
 *
 *     const { naviTo, naviSheet } = useNaviTo();
 *     <Card onPressGo={() => naviTo(station)} />
 *     {naviSheet}
 */
export function useNaviTo() {
  const [target, setTarget] = useState<Partial<NaviTarget>>();
  const [isOpen, setOpen] = useState(false);
  const naviTo = (place: Partial<NaviTarget> | undefined) => {
    setTarget(place);
    setOpen(true);
  };
  const naviSheet = (
    <NaviToModal
      visible={isOpen}
      onModalClose={() => setOpen(false)}
      onChange={(choice) => navigateTo(choice, target)}
    />
  );
  return { naviTo, naviSheet };
}
