interface Timer {
  due: number;
  every?: number;
  work: () => void;
}

/**
 * A phone's time. It stands still while the phone works or waits for an answer, and otherwise jumps to what comes next:
 * however slow this machine is, a screen has the same time to come to rest.
 */
export class Clock {
  readonly began = Date.now();
  time = this.began;
  private timers = new Map<number, Timer>();
  private last = 0;
  private answers = new Set<Promise<unknown>>();

  constructor(private onError: (error: unknown) => void) {}

  start(work: () => void, ms: unknown, repeats = false) {
    const delay = Math.max(1, Number(ms) || 0);
    this.timers.set(++this.last, { due: this.time + delay, every: repeats ? delay : undefined, work });
    return this.last;
  }

  stop(id: number) {
    this.timers.delete(id);
  }

  /** Time stands still until that has come. */
  waitFor(answer: Promise<unknown>) {
    this.answers.add(answer);
    void answer.catch(() => {}).then(() => this.answers.delete(answer));
  }

  async pass(ms: number) {
    const end = this.time + ms;
    for (;;) {
      await this.quiet();
      const next = this.next();
      if (!next || next[1].due > end) break;
      const [id, timer] = next;
      this.time = Math.max(this.time, timer.due);
      if (timer.every) timer.due = this.time + timer.every;
      else this.timers.delete(id);
      try {
        timer.work();
      } catch (error) {
        this.onError(error);
      }
    }
    this.time = end;
  }

  /** Of several at the same moment the one that was asked for first. */
  private next() {
    let next: [number, Timer] | undefined;
    for (const entry of this.timers) if (!next || entry[1].due < next[1].due) next = entry;
    return next;
  }

  /** Until all that has been promised is done. */
  private async quiet() {
    do {
      await Promise.allSettled(this.answers);
      await new Promise(setImmediate);
    } while (this.answers.size);
  }
}
