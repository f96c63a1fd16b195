import { createEvent } from '@/core/event';
import type { VehicleSelectRow } from './select/rows';

/** A preheat has been reserved: the lists load again. */
export const batteryPreheatListRefresh = createEvent();

/** The vehicles that were ticked for a batch. */
export const vehicleSelect = createEvent<{ data: VehicleSelectRow[] }>();
