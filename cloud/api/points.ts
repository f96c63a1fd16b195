import type { CheckInStatus, PointsTask } from '@/api/points';
import type { Account, CloudPart } from '../context';
import { fail, ok, paged } from '../reply';
import { textDate } from '../time';

const DAY = 24 * 3600 * 1000;
const DAILY_POINTS = 10;
const WEEK_POINTS = 50;

const rules = `<h2>积分规则</h2>
<p>每天签到得 ${DAILY_POINTS} 积分，连续签到 7 天另得 ${WEEK_POINTS} 积分；中断后重新计算。</p>
<p>积分可在商城兑换礼品。退货时积分原路退回。</p>`;

const points: CloudPart = (app, cloud) => {
  const { ledger } = cloud;
  /** The days of each user's present run of check-ins, oldest first. */
  const runs = new Map<number, string[]>();
  cloud.onReset(() => runs.clear());

  const checkedInBefore = () => [2, 1].map((ago) => Date.now() - ago * DAY);
  ledger.past(() =>
    checkedInBefore().map((time) => ({ description: '每日签到', changes: DAILY_POINTS, time })),
  );

  function runOf({ id }: Account) {
    let run = runs.get(id) ?? checkedInBefore().map(textDate);
    const goesOn = [Date.now(), Date.now() - DAY].map(textDate).includes(run.at(-1) ?? '');
    if (!goesOn) run = [];
    runs.set(id, run);
    return run;
  }

  const task = (
    taskName: string,
    amount: number,
    description: string,
    done: boolean,
    image: string,
    intent: string,
  ): PointsTask => ({
    taskName,
    points: amount,
    description,
    progress: done ? 1 : 0,
    totalProgress: 1,
    image,
    intent,
  });

  const family = '/app/points-mall/v1.0/points';

  app.get(`${family}/rules`, async () => ok(rules));

  app.get(`${family}/info`, async (request) => ok(ledger.balance(cloud.requireAccount(request))));

  app.get<{ Querystring: { current?: string; pageSize?: string; type?: string } }>(
    `${family}/records`,
    async (request) => {
      const type = Number(request.query.type) as 0 | 1 | 2;
      return ok(paged(ledger.records(cloud.requireAccount(request), type || undefined), request.query));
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
    const account = cloud.requireAccount(request);
    const signDay = runOf(account);
    const status: CheckInStatus = {
      signDay,
      signSevenPoints: WEEK_POINTS,
      starterTask: [
        task('实名认证', 50, '完成后可远程控车', account.authStatus === 1, 'user-check', 'Authentication'),
        task('添加车辆', 100, '绑定您的第一辆车', account.vehicles.size > 0, 'truck', 'VehicleAdd'),
      ],
      dailyTask: [
        task(
          '每日签到',
          DAILY_POINTS,
          '每天一次',
          signDay.includes(textDate(Date.now())),
          'calendar',
          'CheckIn',
        ),
      ],
      advancedTask: [task('开启消息通知', 20, '不错过充电与故障提醒', false, 'bell', 'messageSetting')],
    };
    return ok(status);
  });
};
export default points;
