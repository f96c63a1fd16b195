import { httpClient } from '@/core/http';
import { asSent, number, or, record, text, type Read } from '@/core/read';

/** Somebody's wish to join the user's enterprise, as its message carries it. */
export const joinRequest = record({
  userId: asSent,
  deptId: asSent,
  /** 0 or missing: undecided, 1: approved, 2: turned down. */
  status: number,
});
export type JoinRequest = Read<typeof joinRequest>;

/** The message that asks. */
export const joinMessage = record({
  id: or(asSent, ''),
  type: or(asSent, ''),
  content: or(text, ''),
  appJoinVo: joinRequest,
});

interface JoinWish {
  /** Who has invited, and to which department. */
  userId: number | string;
  nickName: string;
  deptId: number | string;
  type: number;
}

interface JoinDecision extends Partial<JoinRequest> {
  status: 1 | 2;
  messageId: number | string;
  appIdentity?: number;
}

const FAMILY = '/app/app-foundation/v1.0/v2Sys/message';

export const reqFleetAdd = (wish: JoinWish) => httpClient.post(`${FAMILY}/join-dept`, wish);

export const reqFleetAddFiling = (decision: JoinDecision) =>
  httpClient.post(`${FAMILY}/join-dept-audit`, decision);
