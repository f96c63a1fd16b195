import { nameOf } from './company';
import type { Account } from './context';
import { Denial } from './reply';
import type { Truck, Trucks } from './vehicles/types';

type TaskType = 'veh_preheat' | 'ota';

/** Something that trucks do later: a preheat or an installation of new software. */
export interface Task {
  id: number;
  /** What the app calls it off by. */
  orderNo: string;
  type: TaskType;
  vins: string[];
  isBatch: boolean;
  /** epoch ms; of a repeated task the next start */
  startTime: number;
  /** ms from one start to the next; missing when it runs once */
  every?: number;
  state: 'waiting' | 'running' | 'done' | 'failed' | 'cancelled';
  /** When the running one will have ended, or when it ended. */
  endTime?: number;
  /** Why a truck has not done it: the last one that refused. */
  failure?: string;
  createTime: number;
  /** Who made it. */
  readonly creator: string;
  isFrom(account: Account): boolean;
  /** What only this type of task knows: a temperature, a version. */
  details: Record<string, unknown>;
}

type Wish = Pick<Task, 'type' | 'vins' | 'startTime'> & Partial<Pick<Task, 'isBatch' | 'every' | 'details'>>;

/** What a truck does for tasks of one type. */
interface TaskWork {
  /** ms */
  lasts: number;
  /** Gives the reason when the truck can't; the task fails when none of its trucks can. */
  begin(truck: Truck, task: Task): string | undefined;
  /** For each truck that has begun. */
  end(truck: Truck, task: Task): void;
  /** Whether it can be called off while it runs; it then ends as if its time were over. */
  canStop?: boolean;
}

const LEVEL = '2';
const NO_RIGHT = 10604;
const LATER_MS = 3600000;

/** The scheduled tasks of all trucks, and the one clock that starts and ends them. */
export function createTasks(trucks: Trucks) {
  const works = new Map<TaskType, TaskWork>();
  let tasks: Task[] = [];
  let atWork = new Map<Task, Truck[]>();
  /** From where the starts of a repeated task are counted, whatever the desk has brought forward. */
  let firstStarts = new Map<Task, number>();
  let timer: ReturnType<typeof setTimeout> | undefined;

  function requireRight({ vehicles }: Account, vins: string[]) {
    const barred = vins.filter((vin) => !vehicles.get(vin)?.includes(LEVEL) || !trucks.get(vin));
    if (barred.length || !vins.length) {
      throw new Denial(
        barred.length > 1 ? `暂无其中${barred.length}辆车的操作权限` : '暂无该车辆的操作权限',
        NO_RIGHT,
      );
    }
  }

  function begin(task: Task) {
    const work = works.get(task.type);
    task.failure = undefined;
    const begun = task.vins.flatMap((vin) => {
      const truck = trucks.get(vin);
      const refusal = truck && work ? work.begin(truck, task) : '车辆不存在';
      if (refusal) task.failure = refusal;
      return truck && !refusal ? [truck] : [];
    });
    atWork.set(task, begun);
    task.state = 'running';
    task.endTime = Date.now() + (begun.length && work ? work.lasts : 0);
  }

  function end(task: Task) {
    const begun = atWork.get(task) ?? [];
    atWork.delete(task);
    begun.forEach((truck) => works.get(task.type)?.end(truck, task));
    task.endTime = Date.now();
    task.state = begun.length ? 'done' : 'failed';
    if (!task.every) return;
    const first = firstStarts.get(task) ?? task.startTime;
    const rounds = Math.floor((Date.now() - first) / task.every) + 1;
    task.startTime = first + Math.max(rounds, 0) * task.every;
    task.state = 'waiting';
  }

  const dueTime = ({ state, startTime, endTime = 0 }: Task) =>
    state === 'waiting' ? startTime : state === 'running' ? endTime : Infinity;
  const nextOne = () => tasks.reduce((next, task) => (dueTime(task) < dueTime(next) ? task : next), tasks[0]);

  function tick() {
    clearTimeout(timer);
    for (const task of tasks) {
      if (task.state === 'waiting' && dueTime(task) <= Date.now()) begin(task);
      if (task.state === 'running' && dueTime(task) <= Date.now()) end(task);
    }
    const due = tasks.length ? dueTime(nextOne()) : Infinity;
    // A timer can't count far ahead, and a machine that slept has lost time.
    if (due < Infinity) timer = setTimeout(tick, Math.min(Math.max(due - Date.now(), 0), LATER_MS));
  }

  return {
    /** Refuses when the user may not operate one of the trucks. */
    requireRight,

    /** Says what trucks do for this type of task; whoever owns the type calls it once. */
    handle: (type: TaskType, work: TaskWork) => void works.set(type, work),

    /** Refuses when the user lacks the right on one of the trucks. A start that has passed is one at once. */
    create(account: Account, { type, vins, startTime, every, isBatch = false, details = {} }: Wish): Task {
      requireRight(account, vins);
      const id = tasks.length + 1;
      const task: Task = {
        id,
        orderNo: `${type === 'ota' ? 'OT' : 'PH'}${Date.now()}${String(id).padStart(4, '0')}`,
        type,
        vins: [...new Set(vins)],
        isBatch,
        startTime,
        every,
        state: 'waiting',
        createTime: Date.now(),
        // Whatever he is called by the time somebody reads it.
        get creator() {
          return nameOf(account);
        },
        isFrom: (one) => one === account,
        details,
      };
      firstStarts.set(task, startTime);
      tasks.push(task);
      tick();
      return task;
    },

    cancel(account: Account, orderNo: string | undefined): Task {
      const task = tasks.find((one) => one.orderNo === orderNo);
      if (!task) throw new Denial('预约不存在');
      // Whoever made it can still call it off when one of its trucks has left him since.
      const hasLeft = (vin: string) => task.isFrom(account) && !account.vehicles.has(vin);
      requireRight(
        account,
        task.vins.filter((vin) => !hasLeft(vin)),
      );
      const isRunning = task.state === 'running';
      if (isRunning && !works.get(task.type)?.canStop) throw new Denial('任务正在执行，无法取消');
      if (!isRunning && task.state !== 'waiting') throw new Denial('预约已结束，无法取消');
      if (isRunning) end(task);
      task.state = 'cancelled';
      task.endTime = Date.now();
      tick();
      return task;
    },

    /** The tasks for trucks that this user sees, newest first. */
    list: ({ vehicles }: Account, type: TaskType) =>
      tasks.filter((task) => task.type === type && task.vins.some((vin) => vehicles.has(vin))).reverse(),

    all: () => tasks,

    /** Brings forward what happens next to a task: its start, or its end once it runs. */
    advance(orderNo?: string, inMs = 0): Task | undefined {
      const task = orderNo === undefined ? nextOne() : tasks.find((one) => one.orderNo === orderNo);
      if (!task || dueTime(task) === Infinity) return undefined;
      task[task.state === 'waiting' ? 'startTime' : 'endTime'] = Date.now() + inMs;
      tick();
      return task;
    },

    clear() {
      clearTimeout(timer);
      tasks = [];
      atWork = new Map();
      firstStarts = new Map();
    },
  };
}

export type Tasks = ReturnType<typeof createTasks>;
