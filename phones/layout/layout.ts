import {
  Align,
  Direction,
  Display,
  Edge,
  Errata,
  FlexDirection,
  Gutter,
  Justify,
  loadYoga,
  MeasureMode,
  Overflow,
  PositionType,
  Wrap,
  type Node,
} from 'yoga-layout/load';
import { screen } from '../phone';
import { isField, isText, type Frame, type View } from '../views';
import { textSize } from './text';

type Setter = (value: any) => void;

const words = {
  AlignContent: Align,
  AlignItems: Align,
  AlignSelf: Align,
  Display,
  FlexDirection,
  FlexWrap: Wrap,
  JustifyContent: Justify,
  Overflow,
  PositionType,
};
const lengths = ['Width', 'Height', 'MinWidth', 'MinHeight', 'MaxWidth', 'MaxHeight', 'FlexBasis'];
const numbers = ['Flex', 'FlexGrow', 'FlexShrink', 'AspectRatio'];
const edges = ['All', 'Horizontal', 'Vertical', 'Start', 'End', 'Left', 'Right', 'Top', 'Bottom'] as const;

const small = (name: string) => name[0].toLowerCase() + name.slice(1);
/** `SpaceBetween` for "space-between". */
const find = (list: object, word: string) =>
  Object.entries(list).find(([name]) => name.toLowerCase() === word.replace(/-/g, ''))?.[1];

/** Gives a node what React Native's style says of it; a word where a length belongs is left out. */
function dress(node: Node, style: Record<string, any>) {
  const set = (name: string) => (node as unknown as Record<string, Setter>)[`set${name}`].bind(node);
  const isLength = (value: unknown) => typeof value === 'number' || /^(auto|-?[\d.]+%)$/.test(String(value));
  for (const [name, list] of Object.entries(words)) {
    const word = style[name === 'PositionType' ? 'position' : small(name)];
    const value = typeof word === 'string' ? find(list, word) : undefined;
    if (value !== undefined) set(name)(value);
  }
  for (const name of lengths) if (isLength(style[small(name)])) set(name)(style[small(name)]);
  for (const name of numbers) if (typeof style[small(name)] === 'number') set(name)(style[small(name)]);
  for (const edge of edges) {
    const end = edge === 'All' ? '' : edge;
    const place = edge === 'All' ? 'inset' : /l$/.test(edge) ? `inset${edge}` : small(edge);
    if (isLength(style[`margin${end}`])) node.setMargin(Edge[edge], style[`margin${end}`]);
    if (isLength(style[`padding${end}`])) node.setPadding(Edge[edge], style[`padding${end}`]);
    if (isLength(style[place])) node.setPosition(Edge[edge], style[place]);
    const border = style[`border${end}Width`];
    if (typeof border === 'number') node.setBorder(Edge[edge], border);
  }
  for (const [name, gutter] of Object.entries({
    gap: Gutter.All,
    rowGap: Gutter.Row,
    columnGap: Gutter.Column,
  })) {
    if (isLength(style[name])) node.setGap(gutter, style[name]);
  }
}

/** Native code has sizes of its own for some views. */
function styleOf({ type, props }: View) {
  if (type === 'RCTModalHostView')
    return { ...props, position: 'absolute', width: screen.width, height: screen.height };
  if (type === 'AndroidSwitch') return { width: 47, height: 28, ...props };
  return props;
}

/** Lays views out as phones do, with the engine that React Native has for it. */
export async function createLayout() {
  const yoga = await loadYoga();
  const config = yoga.Config.create();
  config.setPointScaleFactor(screen.scale);
  config.setErrata(Errata.All);

  const nodeOf = (view: View, nodes: Map<View, Node>): Node => {
    const node = yoga.Node.create(config);
    nodes.set(view, node);
    dress(node, styleOf(view));
    if (isText(view) || isField(view)) {
      node.setMeasureFunc((width, widthMode, height, heightMode) => {
        const size = textSize(view, widthMode === MeasureMode.Undefined ? Infinity : width);
        return heightMode === MeasureMode.Exactly ? { ...size, height } : size;
      });
    } else {
      view.children.forEach((child, index) => node.insertChild(nodeOf(child, nodes), index));
    }
    return node;
  };

  return (views: View[], offsetOf: (view: View) => { x: number; y: number }) => {
    const root = yoga.Node.create(config);
    root.setWidth(screen.width);
    root.setHeight(screen.height);
    const nodes = new Map<View, Node>();
    views.forEach((view, index) => root.insertChild(nodeOf(view, nodes), index));
    root.calculateLayout(screen.width, screen.height, Direction.LTR);

    const frames = new Map<number, Frame>();
    const place = (view: View, above: { pageX: number; pageY: number }) => {
      const node = nodes.get(view);
      if (!node) return;
      const { left: x, top: y, width, height } = node.getComputedLayout();
      const frame = { x, y, width, height, pageX: above.pageX + x, pageY: above.pageY + y };
      frames.set(view.tag, frame);
      const offset = offsetOf(view);
      const inner = { pageX: frame.pageX - offset.x, pageY: frame.pageY - offset.y };
      view.children.forEach((child) => place(child, inner));
    };
    views.forEach((view) => place(view, { pageX: 0, pageY: 0 }));
    root.freeRecursive();
    return frames;
  };
}
