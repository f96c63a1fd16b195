import { logError } from '@/core/log';
import type { Place } from '@/core/place';
import { metresBetween } from '../track/geometry';

/** What the playback is asked for. */
export interface Payloads {
  PLAYBACK_CONTROL: { action: 'play' | 'pause' };
  /** Seconds of track time. */
  PROGRESS_SETTING: { time: number };
  MAP_MOVEMENT: { position: Place };
  RATE_CHANGE: { rate: number };
}
export type MessageType = keyof Payloads;

/** The smaller, the more urgent. */
export const MessagePriority = { CRITICAL: 1, HIGH: 2, MEDIUM: 3, LOW: 4 } as const;
export type Priority = (typeof MessagePriority)[keyof typeof MessagePriority];

type MessageOf<Type extends MessageType> = { type: Type; payload: Payloads[Type] };
export type TrajectoryMessage = { [Type in MessageType]: MessageOf<Type> }[MessageType] & {
  id: string;
  priority: Priority;
  /** Due from then on, epoch ms. */
  executeTime: number;
};

export type Handlers = { [Type in MessageType]: (payload: Payloads[Type]) => void };

const defaults = {
  /** From so many on, the least urgent make room. */
  maxQueueSize: 1000,
  defaultDelay: 30,
  mediumDelay: 32,
  lowDelay: 100,
  /** What one pass carries out at most. */
  batchSize: 5,
};
export type MessageQueueConfig = typeof defaults;

const { CRITICAL, MEDIUM, LOW } = MessagePriority;
const RETRY_MS = 1000;
/** A map needn't go where one that waits leads anyway. */
const SAME_PLACE_M = 20;

/**
 * Stands between what the playback is asked for and what it does: critical wishes are carried out at once, the others
 * a little later and a few at a time, so that a burst of them never holds up the finger.
 */
export class MessageQueueManager {
  private readonly config: MessageQueueConfig;
  private queue: TrajectoryMessage[] = [];
  private counter = 0;
  private nextPass: ReturnType<typeof setTimeout> | undefined;
  private blockedFrom: number = Infinity;
  private blockEnd: ReturnType<typeof setTimeout> | undefined;

  constructor(
    private handlers: Partial<Handlers>,
    config: Partial<MessageQueueConfig> = {},
  ) {
    this.config = { ...defaults, ...config };
  }

  /** Gives the message's id, or nothing when it isn't taken. */
  enqueue<Type extends MessageType>(
    type: Type,
    payload: Payloads[Type],
    priority: Priority = MEDIUM,
  ): string {
    const message = { type, payload, priority } as unknown as TrajectoryMessage;
    if (priority >= this.blockedFrom || this.queue.some((waiting) => replaces(waiting, message))) return '';

    message.id = `msg_${++this.counter}_${Date.now()}`;
    message.executeTime = Date.now() + this.delayOf(priority);
    if (this.queue.length >= this.config.maxQueueSize) this.evict(priority === CRITICAL ? 5 : 1);
    this.insert(message);
    if (priority === CRITICAL) {
      this.carryOut(message);
      this.queue = this.queue.filter(({ id }) => id !== message.id);
    }
    this.nextPass ??= setTimeout(() => this.pass(), this.untilNextPass());
    return message.id;
  }

  clearMessagesByType(type: MessageType) {
    this.queue = this.queue.filter((message) => message.type !== type);
  }

  /** Drops what waits with this priority or a less urgent one. */
  clearMessagesByPriority(priority: Priority) {
    this.queue = this.queue.filter((message) => message.priority < priority);
  }

  clearAllMessages() {
    this.queue = [];
    clearTimeout(this.nextPass);
    this.nextPass = undefined;
  }

  /** For a while takes nothing of this priority or a less urgent one; what an earlier call refuses stays refused too. */
  blockLowPriorityMessages(priority: Priority, duration = 1000) {
    clearTimeout(this.blockEnd);
    this.blockedFrom = Math.min(this.blockedFrom, priority);
    this.blockEnd = setTimeout(() => this.unblockLowPriorityMessages(), duration);
  }

  unblockLowPriorityMessages() {
    clearTimeout(this.blockEnd);
    this.blockedFrom = Infinity;
  }

  destroy() {
    this.clearAllMessages();
    this.unblockLowPriorityMessages();
    this.handlers = {};
  }

  private delayOf(priority: Priority) {
    const { defaultDelay, mediumDelay, lowDelay } = this.config;
    if (priority === CRITICAL) return 0;
    return priority === MEDIUM ? mediumDelay : priority === LOW ? lowDelay : defaultDelay;
  }

  private insert(message: TrajectoryMessage) {
    const place = this.queue.findIndex(({ priority }) => priority > message.priority);
    this.queue.splice(place < 0 ? this.queue.length : place, 0, message);
  }

  private evict(count: number) {
    const least = [...this.queue].sort((a, b) => b.priority - a.priority).slice(0, count);
    this.queue = this.queue.filter((message) => !least.includes(message));
  }

  private pass() {
    this.nextPass = undefined;
    const now = Date.now();
    const isDue = ({ priority, executeTime }: TrajectoryMessage) =>
      priority !== CRITICAL && executeTime <= now;
    const batch = this.queue.filter(isDue).slice(0, this.config.batchSize);
    this.queue = this.queue.filter((message) => !batch.includes(message));
    batch.forEach((message) => this.carryOut(message));
    if (this.queue.length) this.nextPass ??= setTimeout(() => this.pass(), this.untilNextPass());
  }

  /** The most urgent message need not be the one that is due first, so it never waits long. */
  private untilNextPass() {
    const { defaultDelay } = this.config;
    const wait = (this.queue[0]?.executeTime ?? Infinity) - Date.now();
    return Math.min(Math.max(wait, 0), defaultDelay);
  }

  private carryOut(message: TrajectoryMessage) {
    const { type, payload, priority } = message;
    try {
      (this.handlers[type] as ((payload: unknown) => void) | undefined)?.(payload);
    } catch (error) {
      logError(`处理器执行失败 [${type}]:`, error);
      if (priority === CRITICAL) setTimeout(() => this.enqueue(type, payload, priority), RETRY_MS);
    }
  }
}

/** Whether a waiting message makes a new one needless. */
function replaces(waiting: TrajectoryMessage, message: TrajectoryMessage) {
  if (waiting.type !== message.type) return false;
  if (waiting.type === 'MAP_MOVEMENT' && message.type === 'MAP_MOVEMENT')
    return metresBetween(waiting.payload.position, message.payload.position) < SAME_PLACE_M;
  return message.priority === CRITICAL;
}
