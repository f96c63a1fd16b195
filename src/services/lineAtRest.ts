import { isInFront, onFrontChange } from '@/core/front';
import { commandAnswered } from './commands/answers';
import { isAnyCommandWaiting } from './commands/waits';
import { SocketController } from './socket';

/** Behind other apps the line to the truck stays only for the answer to a command that is under way. */
const restWhenIdle = () => {
  if (!isInFront() && !isAnyCommandWaiting()) SocketController.rest();
};
onFrontChange((isBack) => (isBack ? SocketController.wake() : restWhenIdle()));
commandAnswered.on(restWhenIdle);
