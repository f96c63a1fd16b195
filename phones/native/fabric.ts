/*
 * Gives React's renderer the functions by which it builds trees of views and shows and measures
 * them. Nodes are made or cloned with their properties checked, gathered in a child set and passed
 * by `completeRoot` to the display, which also supplies the frames for measuring. The app gets
 * only empty objects in place of views; wrappers around the functions turn these back into views
 * on the way in and wrap new views on the way out.
 */
import { handOver } from '../engine';
import { refusal, type Kind } from '../kinds';
import type { Phone } from '../phone';
import type { View } from '../views';
import type { Display } from './display';

type Props = Record<string, unknown>;
type Placed = (...figures: number[]) => void;
/** What the properties of each view take. */
export type Takes = Record<string, Record<string, Kind> | undefined>;

/** Views of React Native itself that only its native code describes. */
const OWN =
  /^RCT((Virtual|Raw|Selectable)?Text|(Singleline|Multiline)TextInputView|View|ImageView|Scroll(Content)?View)$/;

/** The native side of React Native's renderer: it makes the views that React describes, and measures them. */
export function installFabric({ engine, fault }: Phone, display: Display, described: Takes, android: Takes) {
  // Both descriptions are asked, and the first refusal is reported. For Android, a type without an
  // entry of its own falls back to `*`. Properties that neither description lists pass unexamined.
  const check = (type: string, given: Props | null): Props => {
    const takes = [described[type], android[type] ?? android['*']];
    if (!takes[0] && !android[type] && !OWN.test(type)) {
      fault(`asks for a native view that no package brings: ${type}`);
    }
    for (const [name, value] of Object.entries(given ?? {})) {
      const reason = takes.map((kinds) => kinds?.[name] && refusal(kinds[name], value)).find(Boolean);
      if (reason) fault(`${type}.${name} is ${reason}`);
    }
    return given ?? {};
  };
  // New properties are laid over the old ones, so those not given keep their value. The clone
  // shares its list of children with the original.
  const changed = (view: View, given: Props | null) => ({
    ...view,
    props: { ...view.props, ...check(view.type, given) },
  });
  // Position of a view relative to another, with its own size: page x of 30 inside a view at 10
  // gives a left of 20.
  const distance = (view: View, above: View) => {
    const [inner, outer] = [display.frameOf(view), display.frameOf(above)];
    return [inner.pageX - outer.pageX, inner.pageY - outer.pageY, inner.width, inner.height];
  };
  const onScreen = (view: View) => {
    const { pageX, pageY, width, height } = display.frameOf(view);
    return [pageX, pageY, width, height];
  };

  const makers = {
    // The handle is kept because the display passes it back to React with each event for this
    // view.
    createNode: (tag: number, type: string, _: number, given: Props, handle: unknown): View => ({
      ...{ tag, type, handle },
      props: check(type, given),
      children: [],
    }),
    // Clones keep their tag, by which the display finds the earlier frame and scroll offset again.
    cloneNode: (view: View) => ({ ...view }),
    cloneNodeWithNewChildren: (view: View, children: View[] = []) => ({ ...view, children }),
    cloneNodeWithNewProps: changed,
    // With two arguments the children come first and the properties last; with one it is the
    // properties, and the clone starts without children.
    cloneNodeWithNewChildrenAndProps: (view: View, ...rest: [View[], Props] | [Props]) => ({
      ...changed(view, rest.at(-1) as Props),
      children: rest.length === 2 ? rest[0] : [],
    }),
  };
  const others = {
    // A new list instead of a push, because clones share theirs: a push would also change the view
    // that is still on the screen.
    appendChild: (view: View, child: View) => void (view.children = [...view.children, child]),
    completeRoot: (_: number, views: View[]) => display.show(views),
    dispatchCommand(view: View, command: string, values: number[]) {
      // Covers `scrollTo` and `scrollToEnd`; other commands do nothing.
      if (command.startsWith('scrollTo')) display.scroll(view, command === 'scrollToEnd', values);
    },
    setNativeProps: (view: View, given: Props) => void check(view.type, given),
    // Answers at once, in the callback's order: place within the parent, size, then place on the
    // page.
    measure(view: View, done: Placed) {
      const { x, y } = display.frameOf(view);
      const [pageX, pageY, width, height] = onScreen(view);
      done(x, y, width, height, pageX, pageY);
    },
    measureInWindow: (view: View, done: Placed) => done(...onScreen(view)),
    measureLayout: (view: View, above: View, _: unknown, done: Placed) => done(...distance(view, above)),
    getRelativeLayoutMetrics(view: View, above: View) {
      const [left, top, width, height] = distance(view, above);
      return { left, top, width, height };
    },
    getBoundingClientRect: onScreen,
    findNodeAtPoint: (_view: View, _x: number, _y: number, done: (view: null) => void) => done(null),
  };

  // The app holds a view without seeing into it.
  const held = new WeakMap<object, View>();
  // Goes into lists, as children come in arrays. What was never held, such as numbers, strings and
  // callbacks, passes through unchanged.
  const seen = (value: any): any => (Array.isArray(value) ? value.map(seen) : (held.get(value) ?? value));
  // Makes a new object each time, so one view may be held by several. The weak map lets a view go
  // with its object.
  const hold = (view: View) => {
    const thing = new engine.Object();
    held.set(thing, view);
    return thing;
  };
  const all = (functions: object, give: (result: any) => unknown) =>
    Object.fromEntries(
      Object.entries(functions).map(([name, work]) => [
        name,
        (...values: unknown[]) => give(work(...values.map(seen))),
      ]),
    );

  engine.nativeFabricUIManager = {
    ...all(makers, hold),
    ...all(others, (result) => handOver(engine, result)),
    // Sets stay outside `all` on purpose: `seen` would copy the array, and a push into the copy
    // would be lost. Their contents become views only in `completeRoot`.
    createChildSet: () => new engine.Array(),
    appendChildToSet: (set: unknown[], child: unknown) => void set.push(child),
    // Finds views of the latest layout only; for other tags it gives null.
    findShadowNodeByTag_DEPRECATED(tag: number) {
      const view = display.viewOf(tag);
      return view ? hold(view) : null;
    },
    registerEventHandler: (hear: Display['hear']) => void (display.hear = hear),
    compareDocumentPosition: () => 0,
    configureNextLayoutAnimation() {},
    sendAccessibilityEvent() {},
    setIsJSResponder() {},
    unstable_getCurrentEventPriority: () => 32,
    unstable_DefaultEventPriority: 32,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 268435456,
  };
}
