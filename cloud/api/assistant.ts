/*
 * Answers questions as a stream of small pieces of text and keeps the conversation of each account
 * in memory. `conversationOf` gives that conversation and creates it at first use; sending,
 * listing, liking and commenting all go through it. To send, the whole answer is worked out first,
 * then cut by `piecesOf` and written as server-sent events. The question joins the conversation at
 * once, the answer only after its last piece. A fault taken from `cloud.faults` can disturb the
 * stream on the way.
 */
import { setTimeout as wait } from 'node:timers/promises';
import type { FastifyRequest } from 'fastify';
import type { AnswerEvent, ChatHistoryRecord } from '@/api/assistant';
import { pageAddress, pictureAddress } from '../addresses';
import { answerTo, earlierQuestions, welcome } from '../assistant/answers';
import type { Account, CloudPart } from '../context';
import { fail, ok, paged } from '../reply';
import { textTime } from '../time';

/** `comments` is kept as the text that it came as. */
type Message = Omit<ChatHistoryRecord, 'comments'> & { comments?: string };

const AI = '/app/app-foundation/v1.0/ai';
const HOUR = 3600000;
const THINKING_MS = 1200;
/** Faster than anybody reads. */
const PIECE_MS = 40;
/** The lengths of pieces, over and over: uneven, as a language model gives them. */
const lengths = [2, 1, 7, 3, 17, 1, 4, 45, 2, 5];

/** Who has asked a lot before; the others begin with an empty conversation. */
const ASKER = '13800000003';
const EARLIER_MESSAGES = 45;
const BETWEEN_QUESTIONS = 14 * HOUR;
const ANSWERED_AFTER = 6000;

/**
 * Joined together, the pieces give the text again. A text of 12 characters comes as 2, 1, 7 and 2,
 * because the last piece ends with the text; an empty text gives no piece.
 */
function* piecesOf(text: string) {
  for (let start = 0, piece = 0; start < text.length; piece++) {
    const end = start + lengths[piece % lengths.length];
    yield text.slice(start, end);
    start = end;
  }
}

const assistant: CloudPart = (app, cloud) => {
  /** By account, newest first. */
  const conversations = new Map<number, Message[]>();
  // Shared by all accounts and not set back on a reset, so that an id is not given out twice while
  // the server runs.
  let lastId = 0;
  cloud.onReset(() => conversations.clear());

  const answer = (question: string, account: Account, request: FastifyRequest, time?: number) =>
    answerTo(question, {
      time,
      history: cloud.trucks.history,
      trucks: [...account.vehicles.keys()].flatMap((vin) => cloud.trucks.get(vin) ?? []),
      picture: (name) => pictureAddress(request, name),
      page: (name) => pageAddress(request, name),
    });

  const newMessage = (content: string, isResponse: 0 | 1, time = Date.now()): Message => ({
    id: ++lastId,
    content,
    createTime: textTime(time),
    isResponse,
    like: false,
  });

  function conversationOf(request: FastifyRequest) {
    const account = cloud.requireAccount(request);
    const known = conversations.get(account.id);
    if (known) return known;
    const messages: Message[] = [];
    // Goes from the oldest message to the newest and puts each in front. Index 0 is the answer of
    // turn 0, whose question is missing; 1 and 2 are the question and answer of turn 1, and 44 is
    // the answer of turn 22.
    for (let index = 0; account.phone === ASKER && index < EARLIER_MESSAGES; index++) {
      // An odd number: the first question has been lost.
      const turn = Math.floor((index + 1) / 2);
      const question = earlierQuestions[turn % earlierQuestions.length];
      // Turn 22 was asked 1.5 × 14 = 21 hours ago, turn 0 23.5 × 14 = 329 hours ago, so these
      // messages are older than anything asked from now on.
      const asked = Date.now() - (EARLIER_MESSAGES / 2 - turn + 1) * BETWEEN_QUESTIONS;
      messages.unshift(
        index % 2
          ? newMessage(question, 0, asked)
          : newMessage(answer(question, account, request, asked), 1, asked + ANSWERED_AFTER),
      );
    }
    conversations.set(account.id, messages);
    // This is the kept list itself: callers add messages to it and change those in it.
    return messages;
  }

  app.get<{ Querystring: { message?: string } }>(`${AI}/send`, async (request, reply) => {
    const account = cloud.requireAccount(request);
    const conversation = conversationOf(request);
    const question = request.query.message ?? '';
    const text = answer(question, account, request);
    conversation.unshift(newMessage(question, 0));
    const fault = cloud.faults.take('answer');

    // From here on Fastify sends no reply of its own, so whatever can refuse the request has to
    // come before. The headers go out at once, so that the app sees an open stream during the
    // pause for thinking.
    reply.hijack();
    const stream = reply.raw;
    stream.writeHead(200, {
      'Content-Type': 'text/event-stream; charset=utf-8',
      'Cache-Control': 'no-cache',
    });
    stream.flushHeaders();
    const send = (event: AnswerEvent | string) =>
      stream.write(`data: ${typeof event === 'string' ? event : JSON.stringify(event)}\n\n`);

    await wait(THINKING_MS);
    let sent = 0;
    // The `undefined` at the end gives a fault one more turn after the last piece, so that it can
    // also strike just before the stop event.
    for (const message of [...piecesOf(text), undefined]) {
      // `stall` leaves the stream open and silent, `break` cuts the connection, and `end` closes
      // it without a stop event; in these cases the question stays in the conversation without an
      // answer. `unreadable` sends a broken piece of JSON and then goes on.
      if (fault && sent === Number(fault.pieces ?? 0)) {
        if (fault.then === 'stall') return;
        if (fault.then === 'break') return void stream.destroy();
        if (fault.then === 'end') return void stream.end();
        if (fault.then === 'unreadable') send('{"message":"');
      }
      // The app may have closed the connection in the meantime. The answer is then not added to
      // the conversation.
      if (stream.destroyed) return;
      if (message === undefined) break;
      send({ message });
      sent++;
      await wait(PIECE_MS);
    }
    conversation.unshift(newMessage(text, 1));
    send({ stop: 1 });
    stream.end();
  });

  app.get<{ Querystring: { current?: string; pageSize?: string } }>(`${AI}/list`, async (request) =>
    ok(paged(conversationOf(request), request.query)),
  );

  app.get(`${AI}/initialize`, async (request) => {
    cloud.requireAccount(request);
    return ok({ welcome });
  });

  // The newest message comes first, so the first answer found is the latest; without any answer
  // the id is null.
  app.get(`${AI}/getLastId`, async (request) =>
    ok(conversationOf(request).find(({ isResponse }) => isResponse)?.id ?? null),
  );

  // The ids are compared as texts, because a query gives a string while a body may hold a number.
  // Only answers in the user's own conversation are found, so the id of a question or of another
  // account's message is refused.
  const answerById = (request: FastifyRequest, id: unknown) =>
    conversationOf(request).find((message) => message.isResponse && String(message.id) === String(id));

  app.get<{ Querystring: { id?: string } }>(`${AI}/like`, async (request) => {
    const message = answerById(request, request.query.id);
    if (!message) return fail('消息不存在');
    message.like = true;
    return ok(null);
  });

  app.post<{ Body: { id?: string | number; comments?: string } }>(`${AI}/comments`, async (request) => {
    const message = answerById(request, request.body?.id);
    if (!message) return fail('消息不存在');
    message.comments = request.body.comments;
    return ok(null);
  });
};
export default assistant;
