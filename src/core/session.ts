import { createEvent } from './event';
import { Access, DataStorage, DataStorageKeys } from './storage';
import { showToast } from './toast';
import { takeTurns } from './turns';

/** The app's own life of a sign-in, whatever the server's token says. */
const SESSION_MS = 604800000;

/** Why a session ended by itself. */
export enum SessionEnd {
  Expired = 1,
  Refused = 4,
}

/** A user has signed in: the tokens are stored. */
export const sessionStarted = createEvent();

/** The tokens are gone: the store shows the user as signed out. */
export const sessionCleared = createEvent();

/** The session ended without the user's doing: vehicle, key and user state are to be cleaned up. */
export const sessionEnded = createEvent<SessionEnd>();

export const getToken = () => DataStorage.get(Access.Token);
export const getRefreshToken = () => DataStorage.get(Access.RefreshToken);
export const getAxpireTime = () => DataStorage.get(Access.AxpireTime);

let leftovers: Promise<unknown> = Promise.resolve();
let session = 0;

/** Changes one with every sign-in and sign-out: tells whether an answer still belongs to the user of now. */
export const currentSession = () => session;

/** Changes of the tokens run one after another, so that a sign-in and a sign-out never mix their keys. */
const inTurn = takeTurns();

/** Lets the next sign-in wait until the last user's state is cleaned up; otherwise it would lose its own. */
export function holdNextSession(cleanUp: Promise<unknown>) {
  leftovers = Promise.allSettled([leftovers, cleanUp]);
}

const saveExpiry = () => DataStorage.save(Access.AxpireTime, String(Date.now() + SESSION_MS));

export const saveTokenSession = (token?: string, refreshToken?: string) =>
  inTurn(async () => {
    await leftovers;
    session++;
    if (token) await DataStorage.save(Access.Token, token);
    if (refreshToken) await DataStorage.save(Access.RefreshToken, refreshToken);
    await saveExpiry();
    sessionStarted.emit();
  });

/** Puts a new access token into the session that the refresh token belongs to, if that one still lasts. */
export const renewToken = (token: string, refreshToken: string | null) =>
  inTurn(async () => {
    if ((await getRefreshToken()) !== refreshToken) return;
    await DataStorage.save(Access.Token, token);
    await saveExpiry();
  });

async function removeTokens() {
  session++;
  await DataStorage.remove(Access.Token);
  await DataStorage.remove(Access.RefreshToken);
  await DataStorage.remove(Access.AxpireTime);
  sessionCleared.emit();
  await DataStorage.remove(DataStorageKeys.BLE.BLE_REINIT_ON_LOGIN);
}

export const clearTokenSession = () => inTurn(removeTokens);

/** Ends the session by itself, and says so, unless the given access token has been replaced meanwhile. */
export const endSession = (reason: SessionEnd, token: string | null) =>
  inTurn(async () => {
    if ((await getToken()) !== token) return;
    await removeTokens();
    sessionEnded.emit(reason);
    showToast('登录超时，请重新登录！');
  });

/**
 * Nobody is signed in. A session whose time has run out lasts until the cloud's next answer: in a dead spot nobody could
 * sign in again, and the phone is the key of his truck.
 */
export const needReLogin = async () => !(await getToken());
