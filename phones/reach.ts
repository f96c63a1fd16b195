import { screen } from './phone';
import { isField, isScroll, isText, textOf, type Frame, type View } from './views';

interface Room {
  left: number;
  right: number;
  bottom: number;
}

const isPicture = ({ type, props }: View) =>
  /_ExpoImage$|^RCTImageView$|^RNSVGSvgView/.test(type) && props.position !== 'absolute';

const isHidden = ({ props }: View) =>
  props.display === 'none' ||
  props.opacity === 0 ||
  props.importantForAccessibility === 'no-hide-descendants';

const nameOf = (view: View) => {
  const { accessibilityLabel, placeholder } = view.props;
  return `${view.type} "${(textOf(view) || accessibilityLabel || placeholder || '').slice(0, 30)}"`;
};

/** What lies on top: of a stack's screens only the last one is seen. */
export function onTop({ type, children }: View) {
  if (type !== 'RNSScreenStack') return children;
  const last = children.findLast((child) => /^RNS(Modal)?Screen$/.test(child.type));
  return children.filter((child) => child === last || !/^RNS(Modal)?Screen$/.test(child.type));
}

const meet = (one: Frame, other: Frame) =>
  one.pageX < other.pageX + other.width &&
  other.pageX < one.pageX + one.width &&
  one.pageY < other.pageY + other.height &&
  other.pageY < one.pageY + one.height;

/** Why somebody can't see or use a text, a picture or an entry field that stands there. */
function trouble(view: View, { width, height, pageX, pageY }: Frame, room: Room) {
  if (width < 1 || height < 1) return 'has no room';
  // Of a picture a part may do.
  const [wide, high] = isPicture(view) ? [1, 1] : [width - 2, height - 2];
  if (pageX + width - wide < room.left || pageX + wide > room.right) return 'is cut at the side';
  if (pageY + high > room.bottom) return 'is cut below';
  if (isField(view) && height > screen.height) return 'is larger than the screen';
  return undefined;
}

/** Texts, pictures and entry fields that have no room, or lie where no scrolling brings them into view. */
export function outOfReach(views: View[], frames: Map<number, Frame>) {
  const faults: string[] = [];

  /** Gives the frames of what it has found. */
  const visit = (view: View, room: Room): Frame[] => {
    const frame = frames.get(view.tag);
    if (!frame || isHidden(view)) return [];
    const { width, height, pageX, pageY } = frame;
    if (isField(view) || isPicture(view) || (isText(view) && textOf(view).trim())) {
      const reason = trouble(view, frame, room);
      const place = [width, height, pageX, pageY].map(Math.round);
      if (reason)
        faults.push(`${nameOf(view)} ${reason}: ${place[0]} × ${place[1]} at ${place[2]}, ${place[3]}`);
      return [frame];
    }

    let inner = room;
    if (isScroll(view) || view.props.overflow === 'hidden') {
      inner = {
        left: Math.max(room.left, pageX),
        right: Math.min(room.right, pageX + width),
        bottom: Math.min(room.bottom, pageY + height),
      };
    }
    const content = isScroll(view) && frames.get(view.children.at(-1)?.tag ?? 0);
    if (content && content.width <= width + 1) inner = { ...inner, bottom: Infinity };
    else if (content || view.props.transform) inner = { ...inner, left: -Infinity, right: Infinity };

    const found = onTop(view).flatMap((child) => visit(child, inner));
    if (content && found.length && !found.some((each) => meet(each, frame))) {
      faults.push(`${nameOf(view)} shows nothing of what it holds`);
    }
    return found;
  };
  views.forEach((view) => visit(view, { left: 0, right: screen.width, bottom: screen.height }));
  return faults;
}
