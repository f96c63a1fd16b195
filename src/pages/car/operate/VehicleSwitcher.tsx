/*
 * Loads the vehicle list when it is first opened and keeps it mounted from then on, so later
 * openings only change its open flag.
 */
import { lazy, Suspense, useState } from 'react';
import type { AppNavigation } from '@/core/navigation';

// It brings the long list, which the page's first frame does without.
const VehiclesModal = lazy(async () => ({
  default: (await import('./VehiclesModal')).VehiclesModal,
}));

interface VehicleSwitcherProps {
  open: boolean;
  onClose: () => void;
  navigation: AppNavigation;
}

export function VehicleSwitcher({ open, onClose, navigation }: VehicleSwitcherProps) {
  const [isNeeded, setNeeded] = useState(open);
  // Set during rendering, the flag counts before anything is drawn; it is not set back on closing.
  if (open && !isNeeded) setNeeded(true);
  if (!isNeeded) return null;

  const addVehicle = () => {
    onClose();
    navigation.navigate('VehicleAdd');
  };
  return (
    <Suspense>
      <VehiclesModal open={open} onClose={onClose} onVehicleAdd={addVehicle} />
    </Suspense>
  );
}
