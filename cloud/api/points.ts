import type { CheckInStatus, PointsRecord, PointsTask } from '@/api/points';
import type { Account, CloudPart } from '../context';
import { fail, ok, paged } from '../reply';
import { textDate, textTime } from '../time';

const DAY = 24 * 3600 * 1000;
const DAILY_POINTS = 10;
const WEEK_POINTS = 50;

interface Ledger {
  records: PointsRecord[];
  /** The days of the present run of check-ins, oldest first. */
  signDay: string[];
}

const rules = `<h2>积分规则</h2>
<p>每天签到得 ${DAILY_POINTS} 积分，连续签到 7 天另得 ${WEEK_POINTS} 积分；中断后重新计算。</p>
<p>积分可在商城兑换礼品。退货时积分原路退回。</p>`;

const points: CloudPart = (app, cloud) => {
  const ledgers = new Map<number, Ledger>();
  cloud.onReset(() => ledgers.clear());

  const earn = (ledger: Ledger, description: string, changes: number, time = Date.now()) =>
    ledger.records.unshift({ description, changes, createTime: textTime(time) });

  function newLedger(): Ledger {
    const ledger: Ledger = { records: [], signDay: [] };
    earn(ledger, '注册有礼', 200, Date.now() - 40 * DAY);
    earn(ledger, '兑换保温杯', -120, Date.now() - 12 * DAY);
    for (const ago of [2, 1]) {
      ledger.signDay.push(textDate(Date.now() - ago * DAY));
      earn(ledger, '每日签到', DAILY_POINTS, Date.now() - ago * DAY);
    }
    return ledger;
  }

  function ledgerOf(account: Account) {
    const ledger = ledgers.get(account.id) ?? newLedger();
    ledgers.set(account.id, ledger);
    const last = ledger.signDay.at(-1);
    const goesOn = last === textDate(Date.now()) || last === textDate(Date.now() - DAY);
    if (!goesOn) ledger.signDay = [];
    return ledger;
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

  app.get(`${family}/info`, async (request) => {
    const { records } = ledgerOf(cloud.requireAccount(request));
    return ok(records.reduce((sum, { changes }) => sum + changes, 0));
  });

  app.get<{ Querystring: { current?: string; pageSize?: string; type?: string } }>(
    `${family}/records`,
    async (request) => {
      const { type } = request.query;
      const { records } = ledgerOf(cloud.requireAccount(request));
      const asked = records.filter(({ changes }) => !type || (type === '1' ? changes > 0 : changes < 0));
      return ok(paged(asked, request.query));
    },
  );

  app.get(`${family}/signIn`, async (request) => {
    const ledger = ledgerOf(cloud.requireAccount(request));
    const today = textDate(Date.now());
    if (ledger.signDay.includes(today)) return fail('今日已签到');
    ledger.signDay.push(today);
    const isWeek = ledger.signDay.length % 7 === 0;
    earn(ledger, '每日签到', DAILY_POINTS);
    if (isWeek) earn(ledger, '连续签到 7 天', WEEK_POINTS);
    return ok({ addPoints: DAILY_POINTS + (isWeek ? WEEK_POINTS : 0) });
  });

  app.get(`${family}/query-sign`, async (request) => {
    const account = cloud.requireAccount(request);
    const { signDay } = ledgerOf(account);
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
