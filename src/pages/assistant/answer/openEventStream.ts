import { createParser } from 'eventsource-parser';

export interface StreamListener {
  onOpen(): void;
  onMessage(data: string): void;
  /** There is no stream, or it broke. */
  onError(error: unknown): void;
  /** The server has ended it. */
  onClose(): void;
}

export type OpenStream = (
  url: string,
  headers: Record<string, string>,
  listener: StreamListener,
) => () => void;

/** Gives what closes the stream: nothing of it is heard from then on. */
export const openEventStream: OpenStream = (url, headers, listener) => {
  const connection = new AbortController();
  const { signal } = connection;
  const parser = createParser({ onEvent: ({ data }) => void (signal.aborted || listener.onMessage(data)) });

  const listen = async () => {
    const response = await fetch(url, { headers, signal });
    const type = response.headers.get('Content-Type') ?? '';
    if (!response.ok || !response.body || !type.includes('text/event-stream'))
      throw new Error(`No event stream: ${response.status} ${type}`);
    if (!signal.aborted) listener.onOpen();
    const reader = response.body.getReader();
    const decoder = new TextDecoder();
    while (!signal.aborted) {
      const { done, value } = await reader.read();
      if (signal.aborted) return;
      if (done) return listener.onClose();
      parser.feed(decoder.decode(value, { stream: true }));
    }
  };
  listen().catch((error: unknown) => {
    if (signal.aborted) return;
    connection.abort();
    listener.onError(error);
  });
  return () => connection.abort();
};
