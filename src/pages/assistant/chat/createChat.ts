import { createStore } from 'zustand/vanilla';
import {
  commentMessage,
  getChatHistory,
  intelligenceAssistantInit,
  likeMessage,
  type Comments,
} from '@/api/assistant';
import { logError } from '@/core/log';
import { cloudReturns, type Loss } from '@/core/reachability';
import { accepted } from '@/core/reply';
import { getLocalTimeString } from '@/core/time';
import { showToast } from '@/core/toast';
import { takeTurns } from '@/core/turns';
import { MessageManager } from '../answer/MessageManager';
import { finishedPart } from '../markdown/finishedPart';
import { firstMessages, newKey, olderMessages, type ChatMessage } from './messages';

const PAGE_SIZE = 20;
const THANKS = '已收到您的反馈，感谢您的支持！';

interface ChatState {
  /** Oldest first. */
  messages: ChatMessage[];
  /** There may be older ones. */
  loadEarlier: boolean;
  isLoadingEarlier: boolean;
  /** The newest page could not be had. */
  loss?: Loss;
  /** The question has been asked, and nothing of its answer has come yet. */
  isTyping: boolean;
}

export type Chat = ReturnType<typeof createChat>;

/** The conversation of one visit: its messages, the answer that grows, and what the user thinks of the answers. */
export function createChat(manager = new MessageManager()) {
  const store = createStore<ChatState>(() => ({
    messages: [],
    loadEarlier: true,
    isLoadingEarlier: false,
    isTyping: false,
  }));
  const { getState, setState } = store;
  let isOpen = true;
  let historyPage = 0;
  let hasHistory = false;
  /** This visit's first question: the history and the welcome stand above it. */
  let firstQuestion: string | undefined;

  const change = (key: string, fields: Partial<ChatMessage>) =>
    setState(({ messages }) => ({
      messages: messages.map((message) => (message.key === key ? { ...message, ...fields } : message)),
    }));
  const say = (text: string) => void (isOpen && showToast(text));

  /** Throws when it can't be had. */
  async function welcome() {
    const text = accepted(await intelligenceAssistantInit(), 'refused')?.welcome;
    if (!text || !isOpen) return;
    const message = { key: newKey(), isAnswer: true, text, createdAt: getLocalTimeString() };
    setState(({ messages }) => {
      const question = messages.findIndex(({ key }) => key === firstQuestion);
      const place = question < 0 ? messages.length : question;
      return { messages: [...messages.slice(0, place), message, ...messages.slice(place)] };
    });
  }

  /** The next page that brings something new. */
  async function nextPage() {
    for (let first: unknown; ; historyPage++) {
      const { records } = accepted(
        await getChatHistory({ pageSize: PAGE_SIZE, current: historyPage + 1 }),
        'refused',
      );
      // The same page again and again would never end.
      if (!records.length || records[0].id === first) return [];
      first = records[0].id;
      const { messages } = getState();
      const found = (hasHistory ? olderMessages : firstMessages)(records, messages);
      if (found.length || !isOpen) return found;
    }
  }

  async function loadEarlier() {
    const { loadEarlier, isLoadingEarlier } = getState();
    if (!isOpen || !loadEarlier || isLoadingEarlier) return;
    setState({ isLoadingEarlier: true });
    let found: ChatMessage[] = [];
    let loss: Loss | undefined = { at: cloudReturns(), isNewest: () => isOpen };
    try {
      found = await nextPage();
      historyPage++;
      loss = undefined;
    } catch (error) {
      logError('获取历史记录失败:', error);
    }
    hasHistory ||= found.length > 0;
    if (!isOpen) return;
    setState(({ messages }) => ({
      messages: [...found, ...messages],
      loadEarlier: found.length > 0,
      isLoadingEarlier: false,
      loss,
    }));
  }

  /** Ends the answer that still grows, if there is one. */
  function send(text: string) {
    if (!isOpen || !text.trim()) return;
    const add = (isAnswer: boolean, text: string) => {
      const message = { key: newKey(), isAnswer, text, createdAt: getLocalTimeString() };
      setState(({ messages }) => ({ messages: [...messages, message], isTyping: !isAnswer }));
      return message.key;
    };
    const question = add(false, text);
    firstQuestion ??= question;

    let answer: string | undefined;
    const write = (text: string) => {
      if (answer) change(answer, { text });
      else if (text) answer = add(true, text);
      else setState({ isTyping: false });
    };
    manager.sendMessage(text, {
      onPartialResponse(text) {
        const shown = finishedPart(text);
        if (shown) write(shown);
      },
      onResponseComplete: write,
      onMessageIdReceived: (id) => void (answer && change(answer, { id })),
    });
  }

  // --- what the user thinks of an answer ------------------------------------------------------------------

  const turns = new Map<string, ReturnType<typeof takeTurns>>();
  const liking = new Set<string>();
  /** What the cloud has not taken: the sheet opens with it again. */
  const drafts = new Map<string, Comments>();

  /** One like or comment at a time for each answer. */
  const inTurn = (key: string, work: (message: ChatMessage & { id: string | number }) => Promise<void>) => {
    if (!turns.has(key)) turns.set(key, takeTurns());
    return turns.get(key)!(async () => {
      const message = getState().messages.find((message) => message.key === key);
      if (message?.id !== undefined) await work({ ...message, id: message.id });
    });
  };

  /** Refusals and missing answers are told alike. */
  async function isTaken(request: ReturnType<typeof likeMessage>) {
    try {
      return (await request).code === 200;
    } catch (error) {
      logError('[assistant]', error);
      return false;
    }
  }

  async function like(key: string) {
    if (liking.has(key)) return;
    liking.add(key);
    await inTurn(key, async ({ id, like }) => {
      if (like) return say(THANKS);
      if (!(await isTaken(likeMessage(id)))) return say('点赞失败');
      change(key, { like: true });
      say('感谢您的反馈！');
    });
    liking.delete(key);
  }

  const comment = (key: string, comments: Comments) =>
    inTurn(key, async ({ id, comments: given }) => {
      if (given?.text) return say(THANKS);
      drafts.set(key, comments);
      if (!(await isTaken(commentMessage(id, comments)))) return say('反馈失败，请稍后再试');
      drafts.delete(key);
      change(key, { comments });
      say('您的反馈已收到');
    });

  return {
    store,
    welcome,
    loadEarlier,
    /** After a loss, when the cloud is back: until then scrolling up asks for nothing. */
    loadAgain() {
      setState({ loadEarlier: true, loss: undefined });
      return loadEarlier();
    },
    send,
    like,
    /** Whether the user may still say why the answer didn't help; if he has, he is thanked. */
    mayComment({ comments }: ChatMessage) {
      if (comments?.text) say(THANKS);
      return !comments?.text;
    },
    comment,
    draftOf: (key: string) => drafts.get(key),
    open: () => void (isOpen = true),
    /** The connection closes at once, and nothing of it arrives any more. */
    close() {
      isOpen = false;
      manager.cancelCurrentRequest();
      setState({ isTyping: false });
    },
  };
}
