/*
 * Uses the simulated key module when a local cloud is set, otherwise the unavailable one.
 */
import { localCloud } from '../settings';
import { createSimulatedKeyModule } from './simulated';
import { unavailableKeyModule } from './unavailable';

export const keyModule = localCloud ? createSimulatedKeyModule(localCloud) : unavailableKeyModule;
