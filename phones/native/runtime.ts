import { handOver } from '../engine';
import type { Phone } from '../phone';

interface Task {
  priority: number;
  callback: ((isLate: boolean) => unknown) | null;
}

/** React's own order of its work. */
function scheduler({ clock }: Phone) {
  const tasks: Task[] = [];
  const work = () => {
    const next = tasks.reduce((first, task) => (task.priority < first.priority ? task : first));
    tasks.splice(tasks.indexOf(next), 1);
    const rest = next.callback?.(false);
    if (typeof rest === 'function') schedule(next.priority, rest as Task['callback']);
  };
  const schedule = (priority: number, callback: Task['callback']) => {
    const task = { priority, callback };
    tasks.push(task);
    clock.start(work, 0);
    return task;
  };
  return {
    unstable_ImmediatePriority: 1,
    unstable_UserBlockingPriority: 2,
    unstable_NormalPriority: 3,
    unstable_LowPriority: 4,
    unstable_IdlePriority: 5,
    unstable_scheduleCallback: schedule,
    unstable_cancelCallback: (task: Task) => void (task.callback = null),
    unstable_shouldYield: () => false,
    unstable_requestPaint() {},
    unstable_now: () => clock.time,
    unstable_getCurrentPriorityLevel: () => 3,
  };
}

/** The level of `console.error`. */
const ERROR = 3;
/** What only a mistake in the code brings about; the app may have caught it, and logged it like any failure. */
const mistake = /\b(Type|Reference|Range|Syntax)Error\b|Cannot find native module|is not available on/;

const noEvents = { customBubblingEventTypes: {}, customDirectEventTypes: {} };

/** What React Native's native side puts into the engine before the bundle runs, but for modules and views. */
export function installRuntime(phone: Phone) {
  const { engine, clock, fault } = phone;
  const callable = new Map<string, () => Record<string, (...values: unknown[]) => void>>();
  phone.emit = (event, value) =>
    callable.get('RCTDeviceEventEmitter')?.().emit(event, handOver(engine, value));
  Object.assign(engine, {
    nativePerformanceNow: () => clock.time - clock.began,
    nativeLoggingHook(text: string, level: number) {
      if (level >= ERROR || mistake.test(text)) fault(`logs ${text.replace(/^'\[[^']*\]', /, '')}`);
    },
    nativeRuntimeScheduler: scheduler(phone),
    // Views describe themselves in the bundle; older ones would ask here.
    RN$LegacyInterop_UIManager_getConstants: () => handOver(engine, { ...noEvents, ViewManagerNames: [] }),
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => handOver(engine, noEvents),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => null,
    RN$Bridgeless: true,
    RN$isRuntimeReady: () => true,
    RN$hasHandledFatalException: () => false,
    RN$notifyOfFatalException() {},
    RN$inExceptionHandler: () => false,
    RN$handleException: () => false,
    RN$registerExceptionListener() {},
    RN$registerCallableModule: (name: string, make: () => never) => void callable.set(name, make),
  });
}
