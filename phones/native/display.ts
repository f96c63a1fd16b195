import { handOver } from '../engine';
import type { createLayout } from '../layout/layout';
import { insets, screen, type Phone } from '../phone';
import { isScroll, type Frame, type View } from '../views';

const FRAME_MS = 16;
const start = { x: 0, y: 0 };
const noFrame = { x: 0, y: 0, width: 0, height: 0, pageX: 0, pageY: 0 };

/** What views tell the app of themselves once they are there. */
const greetings: [type: RegExp, event: string, value: object][] = [
  [/^RNCSafeAreaProvider$/, 'topInsetsChange', { insets, frame: { x: 0, y: 0, ...screen } }],
  [/^RNS(Modal)?Screen$/, 'topWillAppear', {}],
  [/^RNS(Modal)?Screen$/, 'topAppear', {}],
  [/^RCTModalHostView$/, 'topShow', {}],
  [/^RCTImageView$/, 'topLoad', { source: { uri: '', width: 100, height: 100 } }],
  [/_ExpoImage$/, 'topLoad', { cacheType: 'disk', source: { url: '', width: 100, height: 80 } }],
  [/_ExpoImage$/, 'topDisplay', {}],
];

/** The phone's screen: lays out what React gives it, frame by frame, and tells the app how large each view became. */
export class Display {
  /** From back to front. */
  views: View[] = [];
  frames = new Map<number, Frame>();
  /** Who hears of events: React itself. */
  hear: (handle: unknown, event: string, value: object) => void = () => {};
  private present = new Map<number, View>();
  /** How far views are scrolled. */
  private offsets = new Map<number, { x: number; y: number }>();
  /** The frames that are on the screen; those above may be a step ahead. */
  private drawn = this.frames;
  private commands: (() => void)[] = [];
  private isPlanned = false;
  private isStale = false;

  constructor(
    private phone: Phone,
    private layout: Awaited<ReturnType<typeof createLayout>>,
  ) {}

  show(views: View[]) {
    this.views = views;
    this.isStale = true;
    this.plan();
  }

  viewOf(tag: number) {
    return this.present.get(tag);
  }

  /** Whoever asks gets the frame that the next stroke will draw. */
  frameOf(view: View): Frame {
    this.settle();
    return this.frames.get(view.tag) ?? noFrame;
  }

  scroll(view: View, toEnd: boolean, [x, y]: number[]) {
    this.commands.push(() => this.move(view.tag, toEnd ? { x: Infinity, y: Infinity } : { x, y }));
    this.plan();
  }

  /** A finger touches the view and leaves it. */
  press(view: View) {
    const { pageX, pageY, width, height } = this.frameOf(view);
    const [x, y] = [width / 2, height / 2];
    const place = { pageX: pageX + x, pageY: pageY + y, locationX: x, locationY: y };
    const touch = { identifier: 0, target: view.tag, timestamp: this.phone.clock.time, force: 1, ...place };
    const told = { ...touch, changedTouches: [touch] };
    this.tell(view, 'topTouchStart', { ...told, touches: [touch], targetTouches: [touch] });
    this.tell(view, 'topTouchEnd', { ...told, touches: [], targetTouches: [] });
  }

  private plan() {
    if (this.isPlanned) return;
    this.isPlanned = true;
    this.phone.clock.start(() => this.draw(), FRAME_MS);
  }

  /** Android carries out commands on what was on the screen before, iPhones on what has just come. */
  private draw() {
    this.isPlanned = false;
    if (this.phone.platform === 'ios') this.settle();
    this.commands.splice(0).forEach((command) => command());
    this.settle();
    this.drawn = this.frames;
  }

  private settle() {
    if (!this.isStale) return;
    this.isStale = false;
    const before = this.frames;
    this.frames = this.layout(this.views, ({ tag }) => this.offsets.get(tag) ?? start);
    this.present.clear();
    const visit = (view: View) => {
      this.present.set(view.tag, view);
      this.tellPlace(view, before.get(view.tag));
      view.children.forEach(visit);
    };
    this.views.forEach(visit);
  }

  private tellPlace(view: View, old?: Frame) {
    const frame = this.frames.get(view.tag);
    if (!frame) return;
    if (!old) {
      for (const [type, event, value] of greetings) if (type.test(view.type)) this.tell(view, event, value);
    }
    const { x, y, width, height } = frame;
    const isSame = old?.x === x && old.y === y && old.width === width && old.height === height;
    if (view.props.onLayout && !isSame) this.tell(view, 'topLayout', { layout: { x, y, width, height } });
  }

  private tell({ tag }: View, event: string, value: object) {
    this.phone.clock.start(() => {
      const view = this.present.get(tag);
      if (view) this.hear(view.handle, event, handOver(this.phone.engine, { target: tag, ...value }));
    }, 0);
  }

  /** As far as what the view holds lets it. */
  private move(tag: number, goal: { x: number; y: number }) {
    const frames = this.phone.platform === 'ios' ? this.frames : this.drawn;
    const view = this.present.get(tag);
    const frame = frames.get(tag);
    const content = view && isScroll(view) && frames.get(view.children.at(-1)!.tag);
    if (!frame || !content) return;
    const to = {
      x: Math.min(goal.x, Math.max(0, content.width - frame.width)),
      y: Math.min(goal.y, Math.max(0, content.height - frame.height)),
    };
    this.offsets.set(tag, to);
    this.isStale = true;
    const told = {
      contentOffset: to,
      contentInset: { top: 0, left: 0, bottom: 0, right: 0 },
      contentSize: { width: content.width, height: content.height },
      layoutMeasurement: { width: frame.width, height: frame.height },
      zoomScale: 1,
    };
    this.tell(view, 'topScroll', told);
    this.tell(view, 'topMomentumScrollEnd', told);
  }
}
