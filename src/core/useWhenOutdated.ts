import { createEvent } from './event';
import { onForegroundChange, wasBrieflyAway } from './foreground';
import { changeMissed } from './useAction';
import { useWhenChanged } from './useWhenChanged';

const appReturned = createEvent();
onForegroundChange((isBack) => isBack && appReturned.emit());

/** Updates what is on view after a missed change, and when the user is back from other apps. */
export function useWhenOutdated(isOn: boolean, isLoading: boolean, update: () => void) {
  useWhenChanged(isOn ? changeMissed : undefined, update);
  useWhenChanged(isOn ? appReturned : undefined, () => {
    if (!isLoading || !wasBrieflyAway()) update();
  });
}
