import { logError } from '@/core/log';
import { currentSession } from '@/core/session';
import { keyModule } from '@/platform/keyModule';
import type { KeyEvents, KeyFailure, KeyRequest, KeyRequests } from '@/platform/keyModule/types';

const ANSWER_MS = 30000;
/** How long after a time-out the answer may still come, and would be taken for the next request's. */
const LATE_MS = 30000;
/** The module may report an answer twice; the second one must find nobody waiting. */
const REPEAT_MS = 50;

/** The module has said nothing: what was asked of it may have happened all the same. */
export class NoAnswer extends Error {}

const queues = new Map<string, Promise<void>>();

interface Exchange<T> {
  name: string;
  send(): Promise<void>;
  listen(succeed: (answer: T) => void, fail: (failure: KeyFailure) => void): (() => void)[];
}

/**
 * One question and its answer. An answer doesn't say what it answers, so only one question of a name is out at a
 * time, and nobody listens between two of them.
 */
function exchange<T>({ name, send, listen }: Exchange<T>) {
  return new Promise<T>((resolve, reject) => {
    const fail = (message: string) => reject(new Error(message));
    const giveUp = () => reject(new NoAnswer('请求超时，请检查网络连接或稍后重试'));

    const run = () =>
      new Promise<void>((free) => {
        const end = () => {
          clearTimeout(timer);
          listeners.forEach((stop) => stop());
          setTimeout(free, REPEAT_MS);
        };
        let timer = setTimeout(() => {
          logError(`[keyModule] ${name} 超时`);
          giveUp();
          timer = setTimeout(end, LATE_MS);
        }, ANSWER_MS);

        const listeners = [
          ...listen(
            (answer) => {
              resolve(answer);
              end();
            },
            (failure) => {
              fail(failure?.message ?? '');
              end();
            },
          ),
          keyModule.on('onSDKException', ({ method, error }) => {
            if (method !== name) return;
            fail(error || `SDK ${name} 异常`);
            end();
          }),
        ];
        send().catch((error: Error) => {
          fail(error.message);
          end();
        });
      });

    queues.set(name, (queues.get(name) ?? Promise.resolve()).then(run));
  });
}

type Answer<K extends KeyRequest> = ReturnType<KeyRequests[K]>;

/** Asks the key module and waits for its answer, at most 30 s; a refusal rejects with the module's text. */
export function askKeyModule<K extends KeyRequest>(name: K, ...args: Parameters<KeyRequests[K]>) {
  const event = `on${name[0].toUpperCase()}${name.slice(1)}`;
  const session = currentSession();
  return exchange<Answer<K>>({
    name,
    async send() {
      // What has waited since before a sign-out would be asked in the next user's name.
      if (session !== currentSession()) throw new Error('登录状态已变化');
      await keyModule.ask(name, ...args);
    },
    listen: (succeed, fail) => [
      keyModule.on(`${event}Success` as keyof KeyEvents, (answer) => succeed(answer as Answer<K>)),
      keyModule.on(`${event}Failure` as keyof KeyEvents, (failure) => fail(failure as KeyFailure)),
    ],
  });
}

/** Answers whether the module took the key; an empty id takes the current one away. */
export const setModuleKey = (dkId: string) =>
  exchange<boolean>({
    name: 'setCurrentDigitalKey',
    send: () => keyModule.setCurrentDigitalKey(dkId),
    listen: (succeed) => [keyModule.on('onSetCurrentDigitalKey', succeed)],
  });
