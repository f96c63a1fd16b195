import { createStore } from 'zustand/vanilla';
import {
  checkTaskStatus,
  checkUpgrade,
  getUpgradeDetail,
  OtaCommand,
  upgradeConfirm,
  type Condition,
  type OTAUpgradeInfo,
} from '@/api/ota';
import { logError } from '@/core/log';
import { newestOnly } from '@/core/newest';
import { cloudReturns, type Loss } from '@/core/reachability';
import { accepted, Refusal } from '@/core/reply';
import { DataStorage } from '@/core/storage';
import { showLoading, showSuccess, showToast } from '@/core/toast';
import { vehicleModel } from '@/store/models/vehicleModel';
import { hasNotes } from './notes';
import { PageType, TIP_MODAL_CONFIG, type Notice } from './pageStates';
import { startPolling, type Polling } from './polling';
import { firstError, resultOf, statusTable, type Command, type Outcome } from './statusTable';

export interface UpgradeState {
  page: PageType;
  /** Nothing is known yet. */
  isOpening: boolean;
  /** The opening has failed, and nothing has been known since. */
  loss?: Loss;
  /** From the last version check. */
  info?: OTAUpgradeInfo;
  /** Of the installation, from 0 to 1. */
  progress: number;
  /** epoch ms */
  scheduledTime?: number;
  /** Why the last installation failed, if the cloud has said so. */
  failure?: string;
  conditions: Condition[];
  /** Stays until it is confirmed, which also leaves the screen where `leaves` is set. */
  alert?: Notice & { leaves?: boolean };
  /** What is under way until its effect shows; no other command goes out meanwhile. */
  busy?: Command | 'check';
}

const atOpening: UpgradeState = { page: PageType.DEFAULT, isOpening: true, progress: 0, conditions: [] };

const PAGE_POLLS_MS = 3000;
const SUCCESS_WATCH_MS = 30000;

/** What each sends and says, and how it is then asked after. */
const commands: Record<
  Command,
  Polling & { cmdType: OtaCommand; running: string; refused: string; late: string }
> = {
  schedule: {
    cmdType: OtaCommand.Schedule,
    running: '预约中...',
    refused: '预约升级失败',
    every: 2000,
    after: 7000,
    lasts: 68000,
    late: '预约状态检查超时，请刷新页面查看',
  },
  cancel: {
    cmdType: OtaCommand.Cancel,
    running: '取消预约中...',
    refused: '取消预约失败',
    every: 2000,
    after: 7000,
    lasts: 68000,
    late: '取消预约状态检查超时，请刷新页面查看',
  },
  install: {
    cmdType: OtaCommand.InstallNow,
    running: '车辆状态验证中...',
    refused: '升级启动失败',
    every: 1000,
    after: 7000,
    lasts: 120000,
    late: '升级状态检查超时，请刷新页面查看',
  },
};

const CHECK_FAILED: Notice = { title: '版本检测失败', content: '版本检测失败，请稍后重试' };
const POLL_FAILED: Notice = { title: '任务检测失败', content: '任务检测失败，请稍后重试' };

/** The truck that the whole app is about can't be reached. Of any other truck nothing is known here. */
function isCutOff(vin: string) {
  const { mock, currentCar } = vehicleModel.getState();
  return !mock && currentCar?.vin === vin && ![0, 1, 2].includes(currentCar.vehicleStatus ?? -1);
}

/**
 * Follows the software upgrade of one truck: sends the user's commands, polls what the truck makes of them, and says
 * which page shows it. `statusTable` decides; here are the clock, the requests and what is told.
 */
export function createUpgradeMonitor(vin: string) {
  const store = createStore<UpgradeState>(() => atOpening);
  const { getState, setState } = store;
  const visits = newestOnly();
  const checks = newestOnly();
  const seenKey = `${vin}_upgrade_status`;

  let isHere = () => false;
  let seen: string | null = null;
  let endPolls = () => {};
  let removeLoading = () => {};
  let successWatchEnds = 0;
  /** The cloud has refused the last version check. */
  let isOfferUnknown = false;
  let isLost = false;
  let wasCutOff = false;

  const alert = (notice: Notice, content?: string) =>
    setState({ alert: { ...notice, content: content || notice.content } });

  // --- polls ---------------------------------------------------------------------------------------------------

  type Answer = Awaited<ReturnType<typeof getUpgradeDetail>>;
  const infoIn = (answer: Answer) => (answer?.code === 200 ? answer.data : undefined);

  /** Whatever is asked after next takes the place of what was before. */
  function poll(polling: Polling, hear: (answer: Answer) => void, giveUp = () => {}) {
    endPolls();
    endPolls = startPolling(() => getUpgradeDetail(vin), polling, hear, giveUp);
  }

  /** Follows the page on view, as long as something can happen to it. */
  function follow() {
    const { page, info, busy } = getState();
    if (busy && busy !== 'check') return;
    endPolls();
    const isFollowed =
      page === PageType.SCHEDULED ||
      page === PageType.INSTALLING ||
      (!isOfferUnknown && hasNotes(info?.upgradeVersion));
    const leftOfSuccess = successWatchEnds - Date.now();
    if (!isFollowed && leftOfSuccess <= 0) return;
    poll({ every: PAGE_POLLS_MS, lasts: isFollowed ? undefined : leftOfSuccess }, (answer) => {
      const info = infoIn(answer);
      if (info) {
        isLost = false;
        tellLateErrors(info);
        if (isFollowed) apply(info, 'page');
      } else lost(answer?.msg);
      if (!isFollowed && !successWatchEnds) endPolls();
    });
  }

  function lost(reason?: string) {
    successWatchEnds = 0;
    if (getState().page !== PageType.INSTALLING || isLost) return;
    isLost = true;
    alert(POLL_FAILED, reason);
  }

  /** A truck may notice only after the installation that something is wrong. */
  function tellLateErrors(info: OTAUpgradeInfo) {
    if (Date.now() >= successWatchEnds || !info.upgradeErrInfo.length) return;
    successWatchEnds = 0;
    alert({ title: '升级异常', content: '升级出现异常，请稍后重试' }, firstError(info));
  }

  // --- what an answer brings about -----------------------------------------------------------------------------

  function apply(info: OTAUpgradeInfo, wait: 'page' | Command) {
    const { page, scheduledTime } = getState();
    const judge = statusTable[info.upgradeStatus ?? -1]?.[wait];
    const isDue = !!scheduledTime && Date.now() >= scheduledTime;
    const outcome = judge?.(info, { page, seen, isDue });
    if (!outcome) return;
    if (wait !== 'page') endCommand();
    show(outcome, info);
    if (wait !== 'page' || getState().page !== page) follow();
  }

  function show({ page = getState().page, toast, alert: notice, rechecks }: Outcome, info: OTAUpgradeInfo) {
    const isNew = page !== getState().page;
    if (page === PageType.INSTALLING && isNew) wasCutOff = isCutOff(vin);
    else if (page === PageType.INSTALLING && wasCutOff) return cutOff();
    setState({
      page,
      ...(page === PageType.SCHEDULED && { scheduledTime: info.installSchduledTime }),
      ...(page === PageType.INSTALLING && { progress: (info.progress ?? 0) / 100 }),
      ...(page === PageType.FAILED && { failure: firstError(info) }),
      ...(page === PageType.CONDITIONS_NOT_MET && { conditions: info.conditionsNotMetVos }),
    });
    if (page === PageType.SUCCESS || page === PageType.FAILED) {
      seen = resultOf(info, page);
      void DataStorage.save(seenKey, seen);
    }
    if (page === PageType.SUCCESS && isNew) successWatchEnds = Date.now() + SUCCESS_WATCH_MS;
    if (notice) alert(notice);
    if (toast) showToast(toast);
    if (rechecks) void recheck();
  }

  function cutOff() {
    endPolls();
    setState({ alert: { title: '升级异常', content: '车辆断开连接，请返回重试', leaves: true } });
  }

  // --- the versions --------------------------------------------------------------------------------------------

  /** The newest check wins; an answer that comes after a newer question or after the visit gives nothing. */
  async function loadInfo() {
    const isNewest = checks();
    const reply = await checkUpgrade(vin).catch((error: unknown) => {
      if (isNewest()) throw error;
    });
    if (!isNewest()) return undefined;
    const info = accepted(reply || undefined, CHECK_FAILED.content);
    isOfferUnknown = false;
    setState({ info, loss: undefined });
    return info;
  }

  async function recheck() {
    try {
      if (await loadInfo()) follow();
    } catch (error) {
      logError('刷新升级信息失败:', error);
    }
  }

  async function open() {
    isHere = visits();
    const isThisVisit = isHere;
    endPolls();
    setState(atOpening, true);
    if (!vin) return setState({ isOpening: false });
    const loss = { at: cloudReturns(), isNewest: isThisVisit };
    removeLoading = showLoading('新版本检测中...');
    try {
      seen = await DataStorage.get(seenKey);
      const info = isThisVisit() ? await loadInfo() : undefined;
      if (!isThisVisit()) return;
      removeLoading();
      const status = info?.upgradeStatus ?? -1;
      if (info && [1, 3, 6, 7].includes(status)) apply(info, 'page');
      else if (status === 0) showSuccess('新版本检测完成');
    } catch (error) {
      if (!isThisVisit()) return;
      logError('版本检测失败:', error);
      removeLoading();
      alert(CHECK_FAILED, error instanceof Refusal ? error.message : undefined);
      setState({ loss });
    }
    setState({ isOpening: false });
    follow();
  }

  // --- the user's wishes ---------------------------------------------------------------------------------------

  function endCommand() {
    removeLoading();
    setState({ busy: undefined });
  }

  /** Throws what went wrong with the request, for a user who may have left: how the truck takes it is told here. */
  async function send(command: Command, startTime: number) {
    if (getState().busy) return;
    const isStillHere = isHere;
    const { cmdType, running, refused, late } = commands[command];
    endPolls();
    setState({ busy: command });
    removeLoading = showLoading(running);
    const end = () => {
      endCommand();
      follow();
    };
    try {
      accepted(await upgradeConfirm({ vins: [vin], startTime, batchType: 0, cmdType }), refused);
    } catch (error) {
      if (isStillHere()) {
        // The page with the conditions is left when the truck was not even asked.
        if (command === 'install') setState({ page: PageType.DEFAULT });
        end();
      }
      throw error instanceof Refusal ? error : new Error(`${refused}，请稍后重试`, { cause: error });
    }
    if (!isStillHere()) return;
    poll(
      commands[command],
      (answer) => {
        const info = infoIn(answer);
        if (info) return apply(info, command);
        if (command !== 'install') return;
        endCommand();
        follow();
        alert(POLL_FAILED, answer?.msg);
      },
      () => {
        end();
        showToast(late);
      },
    );
  }

  return {
    store,
    open,

    close() {
      visits.cancel();
      checks.cancel();
      endPolls();
      removeLoading();
    },

    /** Whether the offered version can still be installed; says so when not. */
    async checkTask() {
      const taskId = getState().info?.upgradeVersion?.taskId ?? '';
      if (getState().busy) return false;
      const isStillHere = isHere;
      setState({ busy: 'check' });
      let problem: Notice | undefined;
      try {
        const { code, data } = await checkTaskStatus(taskId);
        if (code !== 200) problem = TIP_MODAL_CONFIG.TASK_CHECK_FAILED;
        else if (data !== true) problem = TIP_MODAL_CONFIG.TASK_FAILED;
      } catch (error) {
        logError('[ota]', error);
        problem = TIP_MODAL_CONFIG.TASK_CHECK_EXCEPTION;
      }
      if (!isStillHere()) return false;
      setState({ busy: undefined, ...(problem && { alert: problem }) });
      return !problem;
    },

    /** The user has read the tip before an immediate installation. */
    review() {
      setState({ page: PageType.IMMEDIATE });
      follow();
    },

    schedule: (time: Date) => send('schedule', Math.floor(time.getTime() / 1000)),
    install: () => send('install', Date.now() / 1000),
    cancel: () => send('cancel', 0),

    /** Back to the versions; after a success they have changed. */
    acknowledge() {
      if (getState().page === PageType.SUCCESS) return void open();
      setState({ page: PageType.DEFAULT });
      follow();
    },

    closeAlert: () => setState({ alert: undefined }),

    async refresh() {
      if (!vin) return;
      const isStillHere = isHere;
      try {
        if (!(await loadInfo())) return;
      } catch (error) {
        if (!isStillHere()) return;
        logError('版本检测失败:', error);
        isOfferUnknown ||= error instanceof Refusal;
        if (error instanceof Refusal) alert(CHECK_FAILED, error.message);
        else showToast(CHECK_FAILED.content);
      }
      follow();
    },
  };
}

export type UpgradeMonitor = ReturnType<typeof createUpgradeMonitor>;
