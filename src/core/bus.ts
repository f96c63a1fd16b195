export const DataBusType = {
  ON_NEWS_UNREAD_MESSAGE: 'onMessageUnread',
  ON_REMOTE_CONTROL_MESSAGE: 'onRemoteControlMessage',
  ON_MESSAGE: 'onMessage',
  ON_OPEN_MESSAGE: 'onOpenNews',
  ON_STATUS_BAR_COLOR: 'statusBarColor',
  WS_query: 'wsQuery',
  WS_operate: 'wsOperate',
  ON_ECHART_SCROLL: 'onEchartScroll',
} as const;

export interface DataBusMessage<T = any> {
  type: string;
  value: T;
}

type Callback<T> = (message: DataBusMessage<T>) => void;

interface Subscription<T = any> {
  type: string;
  callback: Callback<T>;
  /** false for what only a listener of that moment may act on, such as a command's result. */
  replay?: boolean;
}

class Channel {
  last: DataBusMessage | undefined;
  callbacks = new Set<Callback<any>>();
}

const channels = new Map<string, Channel>();

function channelOf(type: string) {
  let channel = channels.get(type);
  if (!channel) channels.set(type, (channel = new Channel()));
  return channel;
}

/**
 * App-wide messages by type. A channel keeps its last message and hands it to a late subscriber:
 * a launch message that came before Home was there still opens the message centre.
 */
export const DataBus = {
  push(message: DataBusMessage) {
    const channel = channelOf(message.type);
    channel.last = message;
    for (const callback of [...channel.callbacks]) if (channel.callbacks.has(callback)) callback(message);
  },

  subscribe<T = any>({ type, callback, replay = true }: Subscription<T>) {
    const channel = channelOf(type);
    // Each subscription counts for itself, also when two share a function.
    const own: Callback<T> = (message) => callback(message);
    channel.callbacks.add(own);
    if (replay && channel.last) own(channel.last);
    return { unsubscribe: () => void channel.callbacks.delete(own) };
  },

  /** A read-only stream of a type's messages, or null when nobody has used the type yet. */
  get(type: string) {
    if (!channels.has(type)) return null;
    return { subscribe: (callback: Callback<any>) => DataBus.subscribe({ type, callback }) };
  },

  current(type: string) {
    const channel = channels.get(type);
    return channel ? channel.last : null;
  },

  create(type: string, initial: DataBusMessage) {
    if (!channels.has(type)) channelOf(type).last = initial;
  },

  /** Drops the last message, so that no later subscriber gets it; the subscribers stay. */
  forget(type: string) {
    const channel = channels.get(type);
    if (channel) channel.last = undefined;
  },

  destroy(type: string) {
    channels.get(type)?.callbacks.clear();
    channels.delete(type);
  },
};
