import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { errorText } from './errorText';
import type { PagedRecords } from './http';
import { useIsInFront } from './inFront';
import { logError } from './log';
import { useNewest } from './newest';
import { cloudReturns, useCloudReturn, type Loss } from './reachability';
import { showToast } from './toast';
import { useWhenOutdated } from './useWhenOutdated';

const SIZE = 10;

/** "first" shows nothing of what was there, "pull" its indicator, "quiet" nothing at all. */
export type PageLoad = 'first' | 'pull' | 'quiet' | 'more';

/** Asks for one page of that size and throws when it can't be had. Without a `total` a full page promises another. */
type AskPage<T> = (page: number, size: number) => Promise<Partial<PagedRecords<T>> | null | undefined>;

export interface PagesOptions<T> {
  /** What the rows are chosen by (a tab, a vehicle and day, …): another choice begins anew. */
  chosenBy?: string | number;
  /** The first page's number. */
  first?: 0 | 1;
  /** How many records a page holds, 10 unless told otherwise; the request gets it. */
  size?: number;
  /** What tells one record from another: one that two pages hold shows once, and one that has moved is known again. */
  idOf?: (row: T) => string | number | undefined;
  /**
   * Loads whose failure leaves the rows on view; others give way to it. A pull stands for each reload, "quiet" for those
   * that the user has not asked for; those keep rows, not their absence.
   */
  keep?: ('quiet' | 'pull' | 'more')[];
  /** A reload that finds nothing leaves the rows as they were. */
  keepsWhenEmpty?: boolean;
  /** Without it a short text says that rows which stay could not be loaded again. */
  onFailed?: (error: unknown, load: PageLoad) => void;
  /** Nothing loads until the screen calls `reload`, or this ends. */
  waits?: boolean;
  /** As `useAnswer` has it. */
  atReturn?: boolean | 'app';
}

interface State<T> {
  rows: T[];
  /** How many records there are in all, as far as the cloud tells. */
  total: number;
  running?: PageLoad;
  /** "all": the failure takes the rows' place. "more": only the next page is missing. */
  failed?: 'all' | 'more';
  /** The newest page on view. */
  page?: number;
  hasMore: boolean;
  /** The newest load has failed. */
  loss?: Loss;
  /** Another number: the rows are to be seen from the first one. */
  start: number;
}

export type Pages<T> = Omit<State<T>, 'page' | 'loss'> & {
  /** Begins anew, as at the start. Hears whether the user has pressed for it. */
  retry: (isPressed?: boolean) => Promise<void>;
  pull: () => Promise<void>;
  /** Loads what is on view again, behind it and in its place. */
  reload: () => Promise<void>;
  /** Loads what the screen asks for by now, behind what is on view, which then gives way to its first page. */
  replace: () => Promise<void>;
  /** The list's end is near. */
  more: () => Promise<void>;
  /** Changes rows on view, say after one was deleted. */
  change: (edit: (rows: T[]) => T[]) => void;
  idOf?: PagesOptions<T>['idOf'];
};

const begun = <T>(start: number): State<T> => ({
  rows: [],
  total: 0,
  running: 'first',
  hasMore: false,
  start,
});

/**
 * A list that comes page by page. The newest request wins, and no further page is asked for while a load runs. What has
 * failed is asked once more when a lost cloud answers again.
 *
 *     const pages = usePages(
 *       async (current, pageSize) => accepted(await reqRecords({ vin, current, pageSize }), '加载失败'),
 *       { chosenBy: vin },
 *     );
 *     <PagedList pages={pages} empty="暂无记录" renderItem={…} />
 */
export function usePages<T>(ask: AskPage<T>, options: PagesOptions<T> = {}): Pages<T> {
  const { chosenBy, waits = false } = options;
  const begin = useNewest();
  const [shown, setShown] = useState(() => ({ chosenBy, state: begun<T>(0) }));
  const latest = useRef({ ask, options, state: shown.state, isAsked: false, hasJustAsked: false });
  useLayoutEffect(() => void Object.assign(latest.current, { ask, options, hasJustAsked: false }));

  const [actions] = useState(() => {
    const put = (change: Partial<State<T>>) => {
      const state = (latest.current.state = { ...latest.current.state, ...change });
      setShown({ chosenBy: latest.current.options.chosenBy, state });
    };

    /** The next page that brings something new: all records of a page may have moved there from the one before. */
    const loadMore = async (isNewest: () => boolean) => {
      const { ask, options } = latest.current;
      for (let page = latest.current.state.page! + 1; ; page++) {
        const reply = await ask(page, options.size ?? SIZE);
        if (!isNewest()) return;
        const { rows } = latest.current.state;
        const found = withoutDoubles(reply?.records ?? [], rows, options.idOf);
        const hasMore = promisesMore(reply, page, options);
        if (found.length || !hasMore) {
          const total = reply?.total ?? latest.current.state.total;
          return put({ rows: found.length ? [...rows, ...found] : rows, total, page, hasMore });
        }
      }
    };

    /** From the first page on; a load in place goes down to the newest on view, and the user stays where he is. */
    const loadAgain = async (isNewest: () => boolean, kind: PageLoad, isOther: boolean) => {
      const { ask, options } = latest.current;
      const isInPlace = kind === 'quiet' && !isOther;
      const first = options.first ?? 1;
      const last = (isInPlace && latest.current.state.page) || first;
      let rows: T[] = [];
      for (let page = first; ; page++) {
        const reply = await ask(page, options.size ?? SIZE);
        if (!isNewest()) return;
        rows = [...rows, ...withoutDoubles(reply?.records ?? [], rows, options.idOf)];
        const hasMore = promisesMore(reply, page, options);
        if (hasMore && page < last) continue;

        const { rows: before, start } = latest.current.state;
        if (!rows.length && before.length && options.keepsWhenEmpty) return put({ failed: undefined });
        return put({
          rows,
          total: reply?.total ?? 0,
          page,
          hasMore,
          failed: undefined,
          // Whoever stood further down would be at the end of the shorter list and set off its next page.
          start: isOther || (!isInPlace && rows.length < before.length) ? start + 1 : start,
        });
      }
    };

    /** The list's end was reached while a quiet load ran, and will not be reached again. */
    let isMoreDue = false;
    const more = async () => {
      const { running, failed, hasMore } = latest.current.state;
      if (running === 'quiet') {
        isMoreDue = true;
        if (hasMore) put({ running: 'more' });
      } else if (!running && failed !== 'all' && hasMore) {
        await load('more');
      }
    };

    const load = async (kind: PageLoad, isOther = false, isUnasked = false) => {
      const isNewest = begin();
      const { state } = latest.current;
      isMoreDue = kind === 'quiet' && !isOther && (isMoreDue || state.running === 'more');
      const loss = { at: cloudReturns(), isNewest };
      latest.current.isAsked = latest.current.hasJustAsked = true;
      const isCovered =
        kind === 'quiet' &&
        (state.running === 'first' || state.running === 'pull' || (state.running === 'more' && !isOther));
      put({
        running: isCovered ? state.running : kind,
        failed: kind === 'quiet' ? state.failed : undefined,
        loss: undefined,
      });
      try {
        await (kind === 'more' ? loadMore(isNewest) : loadAgain(isNewest, kind, isOther));
        if (!isNewest()) return;
        put({ running: undefined });
        if (isMoreDue && !isOther) void more();
      } catch (error) {
        if (!isNewest()) return;
        logError('[pages]', error);
        const { options, state: now } = latest.current;
        // Whoever has reached the end meanwhile still wants the next page.
        const missing = (kind === 'more' || isMoreDue) && now.hasMore ? 'more' : undefined;
        if (isUnasked && (missing || !isCovered)) {
          return put({ running: undefined, failed: now.failed ?? missing, loss });
        }
        // An empty list may have its first record by now, and only the failure offers to load it.
        const hasKnown = kind === 'quiet' ? now.rows.length > 0 : now.page !== undefined;
        const isKept = hasKnown && kind !== 'first' && !now.failed;
        const keeps =
          isKept && !!options.keep?.some((one) => one === kind || (one === 'pull' && kind === 'quiet'));
        put({ running: undefined, failed: keeps ? missing : 'all', loss });
        if (options.onFailed) options.onFailed(error, kind);
        else if (keeps && kind === 'quiet') showToast(errorText(error));
      }
    };

    return {
      retry: () => load('first'),
      pull: () => load('pull'),
      reload: () => load('quiet'),
      /** A reload that nobody has asked for: when it fails, everything stays as it is. */
      update: () => load('quiet', false, true),
      replace: () => load('quiet', true),
      more,
      change: (edit: (rows: T[]) => T[]) => put({ rows: edit(latest.current.state.rows) }),
      begin: () => {
        const { start } = latest.current.state;
        put(begun(start + 1));
        return load('first');
      },
    };
  });

  const isInFront = useIsInFront();
  const isDue = options.atReturn !== true || isInFront;
  const choice = JSON.stringify([chosenBy, waits]);
  const begunFor = useRef<string>(undefined);
  useEffect(() => {
    if (!isDue) return;
    const isSame = begunFor.current === choice;
    begunFor.current = choice;
    // What stands for a failed list asks again as well when the user comes back to it, and its effects run first.
    if (isSame && latest.current.hasJustAsked) return;
    if (latest.current.isAsked) void (isSame ? actions.update() : actions.begin());
    else if (!waits) void actions.begin();
  }, [actions, choice, waits, isDue]);
  useWhenOutdated(!!options.atReturn, !!shown.state.running, () => {
    const { isAsked, hasJustAsked } = latest.current;
    if (isAsked && !hasJustAsked) void actions.update();
  });

  const { page: _, loss, ...state } = shown.chosenBy === chosenBy ? shown.state : begun<T>(shown.state.start);
  useCloudReturn(loss, state.failed === 'more' ? actions.more : actions.update);
  const { begin: __, update: ___, ...offered } = actions;
  return { ...state, ...offered, idOf: options.idOf };
}

function withoutDoubles<T>(found: T[], shown: T[], idOf?: PagesOptions<T>['idOf']) {
  if (!idOf) return found;
  const seen = new Set(shown.map(idOf));
  return found.filter((row) => {
    const id = idOf(row);
    const isNew = id === undefined || !seen.has(id);
    seen.add(id);
    return isNew;
  });
}

/** A page without records is the last one, whatever the total says, and so is one that holds them all. */
function promisesMore<T>(
  reply: Partial<PagedRecords<T>> | null | undefined,
  page: number,
  { first = 1, size = SIZE }: PagesOptions<T>,
) {
  const count = reply?.records?.length ?? 0;
  if (!count || count === reply?.total) return false;
  return reply?.total === undefined ? count >= size : (page - first + 1) * size < reply.total;
}
