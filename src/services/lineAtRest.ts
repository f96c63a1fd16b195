import { isInForeground, onForegroundChange } from '@/core/foreground';
import { LATEST_MS } from './commandedVehicle';
import { isAnswerDue } from './commands/waits';
import { cloudAnswered, lineHeard, SocketController } from './socket';

/**
 * Behind other apps the line to the truck stays only for the answer to a command, also when the truck's state has shown
 * already what has become of it: the driver is told by the answer.
 */
const restWhenIdle = () => {
  if (!isInForeground() && !isAnswerDue()) SocketController.rest();
};
onForegroundChange((isBack) => {
  if (isBack) return SocketController.wake();
  restWhenIdle();
  setTimeout(restWhenIdle, LATEST_MS);
});
cloudAnswered.on(() => queueMicrotask(restWhenIdle));
// A key that comes behind other apps has the vehicle loaded anew, which opens the line. And on Android no timer runs
// there that would give up a wait: what the truck reports shows that its time is over.
lineHeard.on(() => queueMicrotask(restWhenIdle));
