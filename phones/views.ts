/** A native view as React has last described it. */
export interface View {
  tag: number;
  type: string;
  props: Record<string, any>;
  children: View[];
  /** React's own name for it, by which it hears of events. */
  handle: unknown;
}

/** Where a view is: within its parent, and on the screen. */
export interface Frame {
  x: number;
  y: number;
  width: number;
  height: number;
  pageX: number;
  pageY: number;
}

export const isText = ({ type }: View) => /^RCT(Selectable)?Text$/.test(type);
export const isField = ({ type }: View) => /TextInput/.test(type);
export const isScroll = ({ type }: View) => /ScrollView$/.test(type);

export const textOf = ({ type, props, children }: View): string =>
  type === 'RCTRawText' ? String(props.text ?? '') : children.map(textOf).join('');
