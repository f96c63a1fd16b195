import { answerEvent, getLastMessageId, SEND_PATH } from '@/api/assistant';
import { loadUrl } from '@/core/config';
import { logError, logInfo, logWarn } from '@/core/log';
import { getToken } from '@/core/session';
import { nextStep } from './nextStep';
import { openEventStream, type OpenStream } from './openEventStream';

const FIRST_EVENT_MS = 30000;
const STEP_MS = 1000;
export const FAILURE_TEXT = '请求超时，请稍后重试';

/** What a question brings. Each text is the whole answer so far. */
export interface AnswerListener {
  /** The answer has grown, or has become the text that tells of its failure. */
  onPartialResponse(text: string): void;
  onResponseComplete(text: string): void;
  /** By this id the answer can be liked and commented on. */
  onMessageIdReceived(id: string | number): void;
}

type Timer = ReturnType<typeof setTimeout>;

interface Request {
  listener: AnswerListener;
  closeStream?: () => void;
  firstEvent?: Timer;
  nextStep?: Timer;
  /** Received, and not shown yet. */
  waiting: string;
  shown: string;
  lastStep?: number;
  hasStopped: boolean;
}

/** A question cut off inside an emoji can't be written into an address. */
const withoutHalfSigns = (text: string) =>
  text.replace(/[\uD800-\uDBFF](?![\uDC00-\uDFFF])|(?<![\uD800-\uDBFF])[\uDC00-\uDFFF]/g, '');

/**
 * One question at a time: reads the token, opens the stream, lets the answer appear at a reader's pace whatever the
 * cloud's is, and asks for its id. The next question and `cancelCurrentRequest` end all of that at once, at any moment.
 */
export class MessageManager {
  private current?: Request;

  constructor(private readonly open: OpenStream = openEventStream) {}

  sendMessage(text: string, listener: AnswerListener) {
    this.cancelCurrentRequest();
    const request: Request = { listener, waiting: '', shown: '', hasStopped: false };
    this.current = request;
    const url = `${loadUrl(SEND_PATH)}?message=${encodeURIComponent(withoutHalfSigns(text))}`;
    this.openStream(request, url).catch((error: unknown) => this.fail(request, error));
  }

  cancelCurrentRequest() {
    if (!this.current) return;
    this.closeStream(this.current);
    clearTimeout(this.current.nextStep);
    this.current = undefined;
  }

  private async openStream(request: Request, url: string) {
    const token = await getToken();
    if (this.current !== request) return;
    const asked = Date.now();
    request.firstEvent = setTimeout(() => this.fail(request, 'no event in time'), FIRST_EVENT_MS);
    const headers = {
      'Cache-Control': 'no-cache, no-transform',
      'Content-Type': 'text/event-stream',
      Authorization: `Bearer ${token}`,
    };
    request.closeStream = this.open(url, headers, {
      onOpen: () => logInfo('[assistant] open after', Date.now() - asked, 'ms'),
      onMessage: (data) => this.receive(request, data),
      onError: (error) => this.fail(request, error),
      onClose: () => {
        if (request.shown || request.waiting) this.stop(request);
        else this.fail(request, 'closed without an answer');
      },
    });
  }

  private closeStream(request: Request) {
    clearTimeout(request.firstEvent);
    request.closeStream?.();
  }

  private receive(request: Request, data: string) {
    clearTimeout(request.firstEvent);
    let event;
    try {
      event = answerEvent(JSON.parse(data));
    } catch (error) {
      logWarn('[assistant] unreadable event', error);
    }
    request.waiting += event?.message ?? '';
    if (event?.stop === 1) this.stop(request);
    else this.schedule(request);
  }

  /** Nothing more will come; what waits still appears step by step. */
  private stop(request: Request) {
    this.closeStream(request);
    request.hasStopped = true;
    this.schedule(request);
  }

  private schedule(request: Request) {
    if (request.nextStep || !(request.waiting || request.hasStopped)) return;
    // The phone's clock may have been set back meanwhile.
    const passed = Math.max(0, Date.now() - (request.lastStep ?? Date.now()));
    request.nextStep = setTimeout(() => this.step(request), Math.max(0, STEP_MS - passed));
  }

  private step(request: Request) {
    request.nextStep = undefined;
    const text = nextStep(request.waiting, request.hasStopped);
    if (!text) return void (request.hasStopped && this.complete(request));
    request.waiting = request.waiting.slice(text.length);
    request.shown += text;
    request.lastStep = Date.now();
    this.schedule(request);
    request.listener.onPartialResponse(request.shown);
  }

  private async complete(request: Request) {
    request.listener.onResponseComplete(request.shown);
    try {
      const { code, data } = await getLastMessageId();
      if (this.current === request && code === 200 && data) request.listener.onMessageIdReceived(data);
    } catch (error) {
      logWarn('[assistant] no message id', error);
    }
  }

  private fail(request: Request, error: unknown) {
    if (this.current !== request) return;
    logError('[assistant]', error);
    this.cancelCurrentRequest();
    request.listener.onPartialResponse(FAILURE_TEXT);
  }
}
