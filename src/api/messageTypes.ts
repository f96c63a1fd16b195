/*
 * Lists the kinds of message with the user's choice for each, and changes one choice per request.
 */
import { httpClient } from '@/core/http';
import { asSent, flag, list, optional, or, read, record, text, type Read } from '@/core/read';

/**
 * A row without a name or flag reads as unnamed and not subscribed.
 */
const subscription = record({ id: asSent, name: or(text, ''), subscribe: or(flag, false) });

/** A kind of message, and whether the user wants it. */
export type MessageTypeSubscription = Read<typeof subscription>;

export const reqMessageTypes = () =>
  read(
    httpClient.get('/app-api/message-type/subscribe/list'),
    record({ records: optional(list(subscription)) }),
  );

export const reqSubscribe = (typeId: MessageTypeSubscription['id'], wanted: boolean) =>
  httpClient.post('/app-api/message/subscribe', { status: wanted ? 1 : 0, typeId });
