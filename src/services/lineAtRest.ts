import { isInForeground, onForegroundChange } from '@/core/foreground';
import { isAnyCommandWaiting, waitEnded } from './commands/waits';
import { lineHeard, SocketController } from './socket';

/** Behind other apps the line to the truck stays only for the answer to a command that is under way. */
const restWhenIdle = () => {
  if (!isInForeground() && !isAnyCommandWaiting()) SocketController.rest();
};
onForegroundChange((isBack) => (isBack ? SocketController.wake() : restWhenIdle()));
// Whoever hears of the ending may still ask for the truck's state.
waitEnded.on(() => queueMicrotask(restWhenIdle));
// A key that comes behind other apps has the vehicle loaded anew, which opens the line. And on Android no timer runs
// there that would give up a wait: what the truck reports shows that its time is over.
lineHeard.on(() => queueMicrotask(restWhenIdle));
