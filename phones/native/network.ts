import WebSocket from 'ws';
import type { Phone } from '../phone';

/** Where the local cloud answers for the hosts that `phones/build.env` names. */
const places: Record<string, string> = {
  'cloud1.example.com': '',
  'static.example.com': '/static',
  'pictures.example.com': '/pictures',
};

/** Longer than the local cloud ever takes, even where everything else is busy too. */
const ANSWER_MS = 60000;

function localAddress({ cloud, fault }: Phone, address: string) {
  const { host, pathname, search } = new URL(address);
  if (!(host in places)) {
    if (!address.startsWith(cloud)) fault(`asks another host: ${address}`);
    return address;
  }
  return cloud + places[host] + pathname + search;
}

interface Request {
  method: string;
  url: string;
  headers: [name: string, value: string][];
  body?: string | Uint8Array | FormData;
}

/** The local cloud's answer; until it is there the phone's time stands still. */
export function ask(phone: Phone, { method, url, headers, body }: Request) {
  const answer = (async () => {
    const response = await fetch(localAddress(phone, url), {
      ...{ method, headers, body: body as BodyInit },
      signal: AbortSignal.timeout(ANSWER_MS),
    });
    return {
      status: response.status,
      url,
      headers: Object.fromEntries(response.headers),
      body: Buffer.from(await response.arrayBuffer()),
    };
  })();
  phone.clock.waitFor(answer);
  return answer;
}

interface Body {
  string?: string;
  base64?: string;
}

/** React Native's own requests, told in events. */
export async function request(
  phone: Phone,
  id: number,
  { data, responseType, ...rest }: Omit<Request, 'body'> & { data: Body; responseType: string },
) {
  const body = data?.base64 === undefined ? data?.string : Buffer.from(data.base64, 'base64');
  try {
    const answer = await ask(phone, { ...rest, body });
    phone.emit('didReceiveNetworkResponse', [id, answer.status, answer.headers, answer.url]);
    const text = answer.body.toString(responseType === 'text' ? 'utf8' : 'base64');
    if (text) phone.emit('didReceiveNetworkData', [id, text]);
    phone.emit('didCompleteNetworkResponse', [id, null]);
  } catch (error) {
    phone.emit('didCompleteNetworkResponse', [id, String(error)]);
  }
}

export function openSocket(phone: Phone, id: number, url: string, protocols: string[] | null) {
  const address = localAddress(phone, url.replace(/^ws/, 'http')).replace(/^http/, 'ws');
  // Phones send the words as they are, which this package refuses.
  const socket = new WebSocket(address, (protocols ?? []).map(encodeURIComponent));
  const tell = (event: string, value: object) => phone.emit(event, { id, ...value });
  socket.on('open', () => tell('websocketOpen', { protocol: socket.protocol }));
  socket.on('message', (data) => tell('websocketMessage', { type: 'text', data: String(data) }));
  socket.on('close', (code, reason) => tell('websocketClosed', { code, reason: String(reason) }));
  socket.on('error', ({ message }) => tell('websocketFailed', { message }));
  return socket;
}
