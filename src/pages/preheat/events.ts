import { createEvent } from '@/core/event';
import type { VehicleParams } from '@/core/routeParams';
import type { VehicleSelectRow } from './select/rows';

/** A preheat has been reserved: the lists load again. */
export const batteryPreheatListRefresh = createEvent();

/** What a preheat was reserved for in the form, where another vehicle may have been chosen than in the list below. */
export const vehicleReserved = createEvent<VehicleParams & { tempAble?: number }>();

/** The vehicles that were ticked for a batch. */
export const vehicleSelect = createEvent<{ data: VehicleSelectRow[] }>();
