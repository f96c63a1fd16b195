export { simulatedPush as push } from './simulated';
