import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { pollFleetPositions } from '@/services/fleetPositions';

const EVERY_MS = 2000;

/** Keeps the fleet's positions live while the screen is in front. */
export const useMonitorPoll = () => useFocusEffect(useCallback(() => pollFleetPositions(EVERY_MS).stop, []));
