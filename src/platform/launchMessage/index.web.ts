export { simulatedLaunchMessage as launchMessage } from './simulated';
