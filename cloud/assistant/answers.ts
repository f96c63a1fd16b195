/*
 * Turns a typed question into a Markdown answer. answerTo tries the patterns of an ordered list of
 * topics and lets the first that fits write the text, with an apology if none does. Some topics
 * are fixed text; others pass the asker's trucks, and for driving and charging also their history,
 * to a shared table builder. Nothing is kept between questions, so the same question, trucks,
 * history and time give the same text.
 */
import { oneDecimal } from '../reply';
import { midnight, textTime } from '../time';
import type { History } from '../vehicles/history';
import type { Truck } from '../vehicles/types';

/** What an answer may speak about. */
interface Asker {
  /**
   * In the order in which the table should show them, because it stops after five.
   */
  trucks: Truck[];
  history: History;
  /** When it was asked, unless it is now. */
  time?: number;
  /** The full address of a picture, below the picture root. */
  picture: (name: string) => string;
  /**
   * The charging answer appends its own query, so the address must come without one.
   */
  page: (name: string) => string;
}

/**
 * The pattern must not have the g flag: test() would then remember its last position, and a match
 * would depend on the question before.
 */
interface Topic {
  words: RegExp;
  answer: (asker: Asker, question: string) => string;
}

const states = { 1: '充电中', 2: '未充电', 4: '已充满', 254: '充电故障' };

/** A row for each truck, after its plate. The first few will do: a captain has hundreds. */
const table = (trucks: Truck[], heads: string[], cells: (truck: Truck) => string[]) =>
  trucks.length
    ? [
        ['车牌', ...heads],
        [':--', ...heads.map(() => '--:')],
        ...trucks.slice(0, 5).map((truck) => [truck.plateNumber, ...cells(truck)]),
      ]
        .map((row) => `| ${row.join(' | ')} |`)
        .join('\n')
    : '您还没有绑定车辆，绑定后我可以告诉您每台车的情况。';

/**
 * The first match wins, and the last pattern fits any text, so it must stay last. Without "to" a
 * period runs up to the moment of asking. Asked on 15 May, 昨天 runs from midnight of the 14th to
 * midnight of the 15th, and 本月 starts on 1 May.
 */
const periods = [
  { words: /昨天/, name: '昨天', from: (time: number) => midnight(time, -1), to: midnight },
  { words: /本月|这个月/, name: '本月', from: (time: number) => new Date(midnight(time)).setDate(1) },
  { words: /总里程|累计/, name: '累计', from: () => 0 },
  { words: /(?:)/, name: '今天', from: midnight },
];

/** What the trucks have driven and used in the period that a question names, today unless it names one. */
function driven({ trucks, history, time }: Asker, question: string) {
  const { name, from, to } = periods.find(({ words }) => words.test(question))!;
  const asked = time ?? Date.now();
  const figures = table(trucks, ['行驶', '能耗'], ({ vin, fuel, todayMileage, todayEnergy }) => {
    const { km, kWh, kg } = history.between(vin, from(asked), to?.(asked) ?? asked);
    // The truck's own counters hold for the present, so a question with a given time takes its
    // figures from the history, even for 今天.
    const [distance, energy] =
      name === '今天' && time === undefined ? [todayMileage, todayEnergy] : [km, kWh + kg].map(oneDecimal);
    return [`${distance} km`, `${energy} ${fuel === 'electric' ? 'kWh' : 'kg'}`];
  });
  return `### ${name}的行驶\n\n${figures}`;
}

/** The newest charge of each truck. */
const lastCharges = ({ trucks, history, time = Date.now() }: Asker) =>
  table(trucks, ['最近充电', '电量'], ({ vin }) => {
    // A charge still running at that time is passed over, since its end lies later. Taking the
    // last match relies on the history listing charges from old to new.
    const charge = history.charges(vin, midnight(time, -7), time).findLast(({ end }) => end <= time);
    return charge
      ? [
          textTime(charge.start).slice(5, 16),
          `${Math.round(charge.startSoc)}% → ${Math.round(charge.endSoc)}%`,
        ]
      : ['--', '--'];
  });

/**
 * Order matters, because the first match answers. "我的车还能跑多少公里" contains 多少公里, but the lookahead
 * for 还能 keeps it from the driving topic, and it falls through to 我的车, which shows the remaining
 * range.
 */
const topics: Topic[] = [
  {
    words: /锁(了|好|着|上)?(吗|没)|没锁|车门(开|关)(了|好|着)?(吗|没)/,
    answer: ({ trucks }) =>
      `### 车门\n\n${table(trucks, ['车门'], ({ doors }) => [doors === 'open' ? '未锁' : '已锁'])}`,
  },
  {
    words: /车.*(哪里|哪儿|位置)/,
    answer: ({ trucks }) => `### 车辆位置\n\n${table(trucks, ['位置'], ({ address }) => [address || '--'])}`,
  },
  {
    words: /^(?!.*(还能|还可以|剩)).*((跑|开|行驶)了(多|几)|多少公里|里程|能耗|耗电|用了.*电)/,
    answer: driven,
  },
  {
    words: /充电|充得|充不|慢/,
    answer: (asker) => `## 充电为什么变慢

充电速度由**电池**和**充电桩**共同决定，常见原因有：

1. 电量超过 **80%** 后，车辆会主动降低功率，保护电池。
2. 电池温度低于 10℃ 或高于 45℃，需要先加热或冷却。
3. 两把枪共用一台充电桩，功率被*平分*。

![充电示意](${asker.picture('scenes/charging.webp')}?w_320,h_240)

### 您的车辆

${lastCharges(asker)}

> 冬天出车前 30 分钟预约电池预热，充电和续航都会更好。

充电桩上显示的功率可以这样换算：

\`\`\`
功率(kW) = 电压(V) × 电流(A) ÷ 1000
例：650 × 200 ÷ 1000 = 130 kW
\`\`\`

详细说明：${asker.page('agreements/user-agreement.html')}?from=assistant&topic=charging-power-and-battery-temperature 😊`,
  },
  {
    words: /胎压|轮胎/,
    answer: ({ picture }) => `### 胎压怎么看

在爱车页面打开**车辆状态**，每个轮胎的胎压都标在图上：

![轮胎位置](${picture('tire_press/icon_6x4.png')})

- 冷胎标准约 \`8.3 bar\`，高于或低于 20% 会提醒。
- 行驶后胎压会升高，~~立即放气~~请等轮胎冷却后再测。`,
  },
  {
    words: /蓝牙|钥匙|解锁|开门/,
    answer: () => `### 蓝牙钥匙连不上时

1. 打开手机的蓝牙和定位。
2. 站到车门旁 **5 米**以内。
3. 在爱车页面下拉刷新，等待“已连接”。

仍然不行的话，请拨打[服务热线](tel:400-000-0000)。`,
  },
  {
    words: /我的车|车辆|电量|续航|还能|还可以/,
    answer: ({ trucks }) =>
      `### 您的车辆\n\n${table(trucks, ['电量', '续航', '状态'], ({ soc, endurance, rechargeStatus }) => [
        `${Math.round(soc)}%`,
        `${Math.round(endurance)} km`,
        states[rechargeStatus],
      ])}`,
  },
  {
    words: /预热|加热|空调|冷|热/,
    answer: () =>
      '在爱车页面点**电池预约加热**，选好时间即可。出车前 30 分钟开始预热，最省电也最有效。\n\n- 一次：只在选定的时间加热\n- 每天：到点自动加热',
  },
  { words: /你好|您好|谢谢/, answer: () => '您好！用车、充电、钥匙的问题都可以问我。😊' },
];

export const welcome =
  '您好，我是**栎澄AI智能助手**。\n\n您可以问我：\n- 充电为什么这么慢？\n- 我的车还有多少电？\n- 蓝牙钥匙连不上怎么办？';

/**
 * The asker goes to the topic whole, and the question with it, since the driving topic reads the
 * period from it.
 */
export const answerTo = (question: string, asker: Asker) =>
  topics.find(({ words }) => words.test(question))?.answer(asker, question) ??
  '抱歉，这个问题我还答不上来。您可以换个说法，或问我充电、续航和钥匙。';

/** Asked over the last weeks by a user who likes to ask; the last one has an answer too. */
export const earlierQuestions = [
  '你好',
  '蓝牙钥匙连不上怎么办？',
  '胎压多少才正常？',
  '怎么预约电池加热？',
  '我的车今天跑了多少公里？',
  '充电为什么这么慢？',
  '今天适合钓鱼吗？',
];
