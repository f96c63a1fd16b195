import { simulator } from '../simulator';
import { simulatedCarrier } from './simulated';
import { unavailableCarrier } from './unavailable';

export const carrier = simulator.available ? simulatedCarrier : unavailableCarrier;
