export interface CloudRequest {
  /** "METHOD /path". */
  route: string;
  query: Record<string, string>;
  authorization: string | null;
  body: any;
}

/** A reply body, an HTTP status of a failure, or "offline". */
type Answer = object | number | 'offline';
type Answers = Record<string, Answer | ((request: CloudRequest) => Answer | Promise<Answer>)>;

/** Stands in for the network: answers by "METHOD /path" and keeps what was asked. */
export function fakeCloud(answers: Answers) {
  const requests: CloudRequest[] = [];
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const sent = new Request(input, init);
    const text = await sent.text();
    const { pathname, searchParams } = new URL(sent.url);
    const request: CloudRequest = {
      route: `${sent.method} ${pathname}`,
      query: Object.fromEntries(searchParams),
      authorization: sent.headers.get('Authorization'),
      body: text ? JSON.parse(text) : undefined,
    };
    requests.push(request);
    const found = answers[request.route] ?? 404;
    const answer = typeof found === 'function' ? await found(request) : found;
    if (answer === 'offline') throw new TypeError('Failed to fetch');
    const isStatus = typeof answer === 'number';
    return new Response(isStatus ? '{}' : JSON.stringify(answer), {
      status: isStatus ? answer : 200,
      headers: { 'Content-Type': 'application/json' },
    });
  });
  return { requests, routes: () => requests.map(({ route }) => route) };
}

/** An answer that comes when the test says so. */
export function later<T>() {
  let answer!: (value: T) => void;
  const promise = new Promise<T>((resolve) => (answer = resolve));
  return { promise, answer };
}

/** Lets everything that waits for storage or for an answered request go on. */
export const settle = () => new Promise((resolve) => setTimeout(resolve, 20));
