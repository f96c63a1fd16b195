import type { FastifyRequest } from 'fastify';
import type { CheckInStatus, PointsTask } from '@/api/points';
import type { Account, CloudPart } from '../context';
import { fail, ok, paged } from '../reply';
import { DAY, textDate } from '../time';

const DAILY_POINTS = 10;
const WEEK_POINTS = 50;

const rules = `<h2>积分规则</h2>
<p>每天签到得 ${DAILY_POINTS} 积分，连续签到 7 天另得 ${WEEK_POINTS} 积分；中断后重新计算。</p>
<p>积分可在商城兑换礼品。退货时积分原路退回。</p>`;

interface EarningTask {
  name: string;
  points: number;
  description: string;
  /** Of the Feather set. */
  image: string;
  /** The screen on which it is done. */
  intent: string;
  isDone(account: Account): boolean;
}

const starterTasks: EarningTask[] = [
  {
    name: '实名认证',
    points: 50,
    description: '完成后可远程控车',
    image: 'user-check',
    intent: 'Authentication',
    isDone: ({ authStatus }) => authStatus === 1,
  },
  {
    name: '添加车辆',
    points: 100,
    description: '绑定您的第一辆车',
    image: 'truck',
    intent: 'VehicleAdd',
    isDone: ({ vehicles }) => vehicles.size > 0,
  },
];
const notificationTask: EarningTask = {
  name: '开启消息通知',
  points: 20,
  description: '不错过充电与故障提醒',
  image: 'bell',
  intent: 'messageSetting',
  isDone: ({ allowsNotifications }) => !!allowsNotifications,
};
const earningTasks = [...starterTasks, notificationTask];

const points: CloudPart = (app, cloud) => {
  const { ledger } = cloud;
  /** The days of each user's present run of check-ins, oldest first. */
  const runs = new Map<number, string[]>();
  cloud.onReset(() => runs.clear());

  const checkedInBefore = () => [2, 1].map((ago) => Date.now() - ago * DAY);
  ledger.past(() =>
    checkedInBefore().map((time) => ({ description: '每日签到', changes: DAILY_POINTS, time })),
  );

  function runOf({ id, registered }: Account) {
    let run = runs.get(id) ?? (registered ? [] : checkedInBefore().map(textDate));
    const goesOn = [Date.now(), Date.now() - DAY].map(textDate).includes(run.at(-1) ?? '');
    if (!goesOn) run = [];
    runs.set(id, run);
    return run;
  }

  /** The tasks that have earned each user something; every task does so once. */
  const earned = new Map<number, Set<EarningTask>>();
  const earnedOf = ({ id }: Account) => earned.get(id) ?? earned.set(id, new Set()).get(id)!;
  const begin = () => {
    earned.clear();
    for (const account of cloud.company.accounts) {
      earned.set(account.id, new Set(earningTasks.filter(({ isDone }) => isDone(account))));
    }
  };
  begin();
  cloud.onReset(begin);
  ledger.past((account) =>
    [...earnedOf(account)].map(({ name, points }) => ({
      description: name,
      changes: points,
      time: Date.now() - 300 * DAY,
    })),
  );

  /** The signed-in user, with what he has earned since the last look. */
  function userOf(request: FastifyRequest) {
    const account = cloud.requireAccount(request);
    const known = earnedOf(account);
    for (const task of earningTasks) {
      if (known.has(task) || !task.isDone(account)) continue;
      ledger.book(account, task.name, task.points);
      known.add(task);
    }
    return account;
  }

  const recordOf = (account: Account, task: EarningTask): PointsTask => {
    const { name, points, description, image, intent } = task;
    const progress = earnedOf(account).has(task) ? 1 : 0;
    return { taskName: name, points, description, progress, totalProgress: 1, image, intent };
  };

  const family = '/app/points-mall/v1.0/points';

  app.get(`${family}/rules`, async () => ok(rules));

  app.get(`${family}/info`, async (request) => ok(ledger.balance(userOf(request))));

  app.get<{ Querystring: { current?: string; pageSize?: string; type?: string } }>(
    `${family}/records`,
    async (request) => {
      const type = Number(request.query.type) as 0 | 1 | 2;
      return ok(paged(ledger.records(userOf(request), type || undefined), request.query));
    },
  );

  app.get(`${family}/signIn`, async (request) => {
    const account = cloud.requireAccount(request);
    const run = runOf(account);
    const today = textDate(Date.now());
    if (run.includes(today)) return fail('今日已签到');
    run.push(today);
    const isWeek = run.length % 7 === 0;
    ledger.book(account, '每日签到', DAILY_POINTS);
    if (isWeek) ledger.book(account, '连续签到 7 天', WEEK_POINTS);
    return ok({ addPoints: DAILY_POINTS + (isWeek ? WEEK_POINTS : 0) });
  });

  app.get(`${family}/query-sign`, async (request) => {
    const account = userOf(request);
    const signDay = runOf(account);
    const status: CheckInStatus = {
      signDay,
      signSevenPoints: WEEK_POINTS,
      starterTask: starterTasks.map((task) => recordOf(account, task)),
      dailyTask: [
        {
          taskName: '每日签到',
          points: DAILY_POINTS,
          description: '每天一次',
          progress: signDay.includes(textDate(Date.now())) ? 1 : 0,
          totalProgress: 1,
          image: 'calendar',
          intent: 'CheckIn',
        },
      ],
      advancedTask: [
        recordOf(account, notificationTask),
        {
          taskName: '连续签到一周',
          points: WEEK_POINTS,
          description: '中断后重新计算',
          progress: signDay.length && ((signDay.length - 1) % 7) + 1,
          totalProgress: 7,
          image: 'award',
          intent: 'CheckIn',
        },
      ],
    };
    return ok(status);
  });
};
export default points;
