// Opens every screen on one phone and tells what a real one would have refused, or shown wrongly.
import { handOver } from './engine';
import type { Platform } from './phone';
import { createPlaces } from './places';
import { onTop, outOfReach } from './reach';
import { paramsFor, screens, tabs } from './screens';
import { startPhone } from './start';
import { isText, textOf, type View } from './views';

/** As React Navigation gives it to each of its screens. */
interface Navigation {
  push: (screen: string, params?: object) => void;
  popTo: (screen: string, params?: object) => void;
}

/**
 * An empty `user` means that nobody is signed in. Whatever follows it names the only screens to
 * open, and the tabs are then left out.
 */
const [platform, bundle, cloud, user, ...only] = process.argv.slice(2) as [Platform, ...string[]];

/**
 * A set, so that a fault repeated on one screen is told once; `tell` empties it for the next.
 */
const faults = new Set<string>();
const fault = (text: string) => void faults.add(text);
const explain = createPlaces(bundle);
const tell = (screen: string, done = () => {}) => {
  // Needs a parent process with a message channel, as `fork` gives it.
  process.send!({ screen, faults: [...faults].map(explain) }, done);
  faults.clear();
};
process.on('uncaughtException', (error) => fault(`throws ${error.stack}`));
process.on('unhandledRejection', (error) => fault(`fails unheard: ${(error as Error)?.stack ?? error}`));

/** The first of all that lies on top, from front to back. */
function find<T>(views: View[], pick: (view: View) => T | undefined): T | undefined {
  // Later siblings lie in front, so they are searched first, and a view itself before what it
  // holds.
  for (const view of views.toReversed()) {
    const found = pick(view) ?? find(onTop(view), pick);
    if (found) return found;
  }
  return undefined;
}

/**
 * Climbs from the screen's React handle through its ancestors to the nearest one whose
 * `navigation` prop can push. Other views, and screens without such an ancestor, give undefined,
 * so `find` goes on.
 */
function navigationOf({ type, handle }: View) {
  if (type !== 'RNSScreen') return undefined;
  let component = handle as any;
  while (component && !component.memoizedProps?.navigation?.push) component = component.return;
  return component?.memoizedProps.navigation as Navigation | undefined;
}

async function visit() {
  const { phone, display } = await startPhone({ platform, bundle, cloud, user, fault });
  const { clock, engine } = phone;
  // Gives the screen 2000 on the phone's clock to settle before measuring. Everything gathered
  // since the last report is told under this name, errors thrown while opening included.
  const look = async (screen: string) => {
    await clock.pass(2000);
    outOfReach(display.views, display.frames).forEach(fault);
    tell(screen);
  };
  const open = (way: 'push' | 'popTo', screen: string, params?: object) =>
    find(display.views, navigationOf)![way](screen, handOver(engine, params));

  if (!user) {
    await look('Security');
    // If no such text is on top, `find` gives undefined and the press has nothing to act on.
    display.press(
      find(display.views, (view) => (isText(view) && textOf(view) === '同意' ? view : undefined))!,
    );
  }
  // The start picture goes by itself.
  await clock.pass(8000);
  if (!only.length) {
    for (const tab of tabs) {
      open('popTo', 'Home', { screen: tab });
      await look(`Home, ${tab}`);
    }
  }
  // A careless notification opens a screen without anything.
  const paramsOf = user ? await paramsFor(user, cloud) : () => undefined;
  for (const screen of only.length ? only : screens) {
    open('push', screen, paramsOf(screen));
    await look(screen);
    // Back to the start before the next push, so that screens don't pile up on the stack.
    open('popTo', 'Home');
    await clock.pass(1000);
  }
}

visit().then(
  () => process.exit(),
  (error) => {
    fault(`nothing more opens: ${error.stack}`);
    // Exits only once the message is sent, or the last faults could be lost.
    tell('all', () => process.exit(1));
  },
);
