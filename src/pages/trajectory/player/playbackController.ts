import { isInForeground } from '@/core/foreground';
import type { Place } from '@/core/place';
import { isYounger } from '@/core/time';
import type { TrajectoryPoint } from '../track/convert';
import { metresBetween } from '../track/geometry';
import { MessagePriority, MessageQueueManager, type Payloads } from './messageQueue';

export interface PlaybackState {
  isPlaying: boolean;
  /** Seconds of track time since the first point. */
  currentTime: number;
  totalDuration: number;
  playbackRate: number;
  /** The point for the current time. */
  currentIndex: number;
  /** The finger is on the slider: the clock stands still. */
  isUserDragging: boolean;
}

export const atStart: PlaybackState = {
  isPlaying: false,
  currentTime: 0,
  totalDuration: 0,
  playbackRate: 1,
  currentIndex: 0,
  isUserDragging: false,
};

export interface PlaybackCallbacks {
  /** Each change, as a copy. */
  onStateChange(state: PlaybackState): void;
  /** The map may go there: throttled, and never right after a seek. */
  onMapMove?(position: Place): void;
}

const { CRITICAL, MEDIUM } = MessagePriority;
const QUEUE = { maxQueueSize: 200, defaultDelay: 32, mediumDelay: 32, lowDelay: 1000, batchSize: 25 };

/** At rate 1 track time runs so many times as fast as real time. */
const SPEED_UP = 10;
const NEAR_S = 1;

/** Long tracks tick more rarely, in longer steps. */
function tickMs(points: number) {
  if (points < 1000) return 300;
  if (points < 3000) return 500;
  return points < 5000 ? 700 : 1000;
}

/** How rarely the map is asked to move, and for how few metres: the faster the playback, the more. */
function mapLimits(rate: number) {
  if (rate <= 0.5) return { ms: 400, metres: 30 };
  if (rate <= 1) return { ms: 500, metres: 36 };
  return rate <= 2 ? { ms: 750, metres: 60 } : { ms: 1250, metres: 120 };
}

/** The clock of a track's playback: keeps its state, and tells the owner of each change. */
export class TrajectoryPlaybackController {
  private state = atStart;
  private points: TrajectoryPoint[] = [];
  private clock: ReturnType<typeof setInterval> | undefined;
  private clockMs = tickMs(0);
  private lastRate: number | undefined;
  private lastMove: { position: Place; time: number } | undefined;
  private readonly queue: MessageQueueManager;

  constructor(private callbacks: PlaybackCallbacks) {
    this.queue = new MessageQueueManager(
      {
        PLAYBACK_CONTROL: ({ action }) => this.handlePlaybackControl(action === 'play'),
        PROGRESS_SETTING: ({ time }) => this.handleProgressSetting(time),
        RATE_CHANGE: ({ rate }) => this.handleRateChange(rate),
        MAP_MOVEMENT: ({ position }) => this.callbacks.onMapMove?.(position),
      },
      QUEUE,
    );
  }

  /** Another track; the time stays until the next tick or seek. */
  setTrajectoryData(points: TrajectoryPoint[], totalDuration: number) {
    this.points = points;
    this.state = { ...this.state, totalDuration };
    if (tickMs(points.length) !== this.clockMs) this.setClock();
  }

  enqueuePlaybackControl({ action }: Payloads['PLAYBACK_CONTROL']) {
    if ((action === 'play') === this.state.isPlaying) return;
    this.request('PLAYBACK_CONTROL', { action }, 500);
  }

  /** A step too short to see is left out, but never the one to the end. */
  seekTo(time: number) {
    const { currentTime, totalDuration } = this.state;
    if (time < totalDuration && Math.abs(time - currentTime) < NEAR_S) return;
    this.request('PROGRESS_SETTING', { time }, 300);
  }

  setPlaybackRate(rate: number) {
    if (rate === this.lastRate) return;
    this.lastRate = rate;
    this.request('RATE_CHANGE', { rate }, 200);
  }

  setUserDragging(isUserDragging: boolean) {
    if (isUserDragging) {
      this.queue.clearMessagesByType('MAP_MOVEMENT');
      this.queue.blockLowPriorityMessages(MEDIUM, 200);
    } else this.queue.unblockLowPriorityMessages();
    this.change({ isUserDragging });
  }

  /** Back to the start, paused, at rate 1. */
  resetPlaybackState() {
    this.lastMove = undefined;
    this.lastRate = undefined;
    this.queue.clearAllMessages();
    this.state = { ...atStart, totalDuration: this.state.totalDuration };
    this.setClock();
    this.enqueueMapMovement();
    this.change({});
  }

  destroy() {
    clearInterval(this.clock);
    this.queue.destroy();
    this.points = [];
    this.callbacks = { onStateChange() {} };
    this.state = atStart;
  }

  private change(changed: Partial<PlaybackState>) {
    this.state = { ...this.state, ...changed };
    this.callbacks.onStateChange(this.state);
  }

  /** The clock runs while the track plays, at the pace of its length. */
  private setClock() {
    clearInterval(this.clock);
    this.clockMs = tickMs(this.points.length);
    if (this.state.isPlaying) this.clock = setInterval(() => this.updatePlaybackProgress(), this.clockMs);
  }

  private calculateCurrentIndex(time: number) {
    const { totalDuration } = this.state;
    if (!this.points.length || totalDuration <= 0) return 0;
    return Math.floor(Math.min(Math.max(time / totalDuration, 0), 1) * (this.points.length - 1));
  }

  private updatePlaybackProgress() {
    const { isUserDragging, currentTime, currentIndex, totalDuration, playbackRate } = this.state;
    if (isUserDragging || !isInForeground()) return;
    const next = currentTime + (playbackRate * SPEED_UP * this.clockMs) / 1000;
    if (next >= totalDuration) {
      this.enqueuePlaybackControl({ action: 'pause' });
      this.seekTo(totalDuration);
      return;
    }
    this.change({ currentTime: next, currentIndex: this.calculateCurrentIndex(next) });
    if (this.state.currentIndex !== currentIndex) this.enqueueMapMovementWithSmartRefresh();
  }

  /** The user's wishes are carried out before this returns; what waits for the map is overtaken by them. */
  private request<Type extends keyof Payloads>(type: Type, payload: Payloads[Type], quietMs: number) {
    this.queue.clearMessagesByPriority(MEDIUM);
    this.queue.blockLowPriorityMessages(MEDIUM, quietMs);
    this.queue.enqueue(type, payload, CRITICAL);
  }

  private handlePlaybackControl(isPlaying: boolean) {
    if (isPlaying) {
      this.queue.unblockLowPriorityMessages();
      this.enqueueMapMovement();
    }
    this.state = { ...this.state, isPlaying };
    this.setClock();
    this.change(isPlaying ? { isUserDragging: false } : {});
  }

  private handleProgressSetting(time: number) {
    const { isPlaying, isUserDragging } = this.state;
    this.change({
      currentTime: time,
      currentIndex: this.calculateCurrentIndex(time),
      isUserDragging: isUserDragging && !isPlaying,
    });
  }

  private handleRateChange(playbackRate: number) {
    // A new rate begins with a whole tick.
    this.setClock();
    this.change({ playbackRate });
  }

  private enqueueMapMovement() {
    const point = this.points[this.state.currentIndex];
    if (!point) return;
    const { latitude, longitude } = point;
    this.queue.clearMessagesByType('MAP_MOVEMENT');
    this.queue.enqueue('MAP_MOVEMENT', { position: { latitude, longitude } });
  }

  private enqueueMapMovementWithSmartRefresh() {
    const position = this.points[this.state.currentIndex];
    const limits = mapLimits(this.state.playbackRate);
    const { lastMove } = this;
    if (!position) return;
    if (lastMove && isYounger(lastMove.time, limits.ms)) return;
    if (lastMove && metresBetween(lastMove.position, position) < limits.metres) return;
    this.lastMove = { position, time: Date.now() };
    this.enqueueMapMovement();
  }
}
