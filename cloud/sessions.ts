import { randomBytes } from 'node:crypto';

/** As long as the app counts on. */
const ACCESS_MS = 7 * 24 * 3600 * 1000;
const REFRESH_MS = 30 * 24 * 3600 * 1000;

interface Session {
  accountId: number;
}

interface Grant {
  kind: 'access' | 'refresh';
  session: Session;
  expires: number;
}

/** Who is signed in. The tokens are random: nothing can be read from them. */
export function createSessions() {
  const grants = new Map<string, Grant>();

  const grant = (kind: Grant['kind'], session: Session, lifetime: number) => {
    const token = randomBytes(24).toString('base64url');
    grants.set(token, { kind, session, expires: Date.now() + lifetime });
    return token;
  };

  /** Each kind of token is good for its own purpose only. */
  const find = (authorization: string | undefined, kind?: Grant['kind']) => {
    const found = grants.get(authorization?.match(/^Bearer (\S+)$/)?.[1] ?? '');
    return found && found.expires > Date.now() && (!kind || found.kind === kind) ? found : undefined;
  };

  const closeWhere = (matches: (session: Session) => boolean) => {
    for (const [token, { session }] of grants) if (matches(session)) grants.delete(token);
  };

  return {
    open(accountId: number, lifetime = ACCESS_MS) {
      const session = { accountId };
      return {
        token: grant('access', session, lifetime),
        refreshToken: grant('refresh', session, REFRESH_MS),
      };
    },
    /** A new access token; the refresh token stays good and can be used again. */
    renew(authorization: string | undefined) {
      const found = find(authorization, 'refresh');
      return found && { token: grant('access', found.session, ACCESS_MS) };
    },
    accountId: (authorization: string | undefined) => find(authorization, 'access')?.session.accountId,
    /** What kind of token a request carried, for the journal. */
    kindOf: (authorization: string | undefined) =>
      authorization ? (find(authorization)?.kind ?? 'invalid') : 'none',
    /** Ends the session that this token belongs to, on this phone only. */
    close(authorization: string | undefined) {
      const session = find(authorization)?.session;
      if (session) closeWhere((other) => other === session);
    },
    /** Signs an account out of every phone. */
    closeAll: (accountId: number) => closeWhere((session) => session.accountId === accountId),
    clear: () => grants.clear(),
  };
}

export type Sessions = ReturnType<typeof createSessions>;
