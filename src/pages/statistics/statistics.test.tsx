import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { httpClient } from '@/core/http';
import { changeMissed } from '@/core/useAction';
import { vehicleModel } from '@/store/models/vehicleModel';
import { later } from '@/testing/fakeCloud';
import { leaveDeadSpot, pass, press, show, toasts } from '@/testing/screen';
import ChargingMonitor from './ChargingMonitor';
import EnergyManagement from './EnergyManagement';
import EnergyStatistics from './EnergyStatistics';
import FleetOperation from './FleetOperation';
import VehicleDrivingAnalysis from './VehicleDrivingAnalysis';

jest.mock('@shopify/flash-list', () => {
  const { FlatList } = jest.requireActual('react-native');
  // Without a layout it would draw no more than its first ten rows.
  return { FlashList: (props: object) => <FlatList {...props} initialNumToRender={50} /> };
});
jest.mock('@react-navigation/native', () => ({}));
// What a chart shows is looked at in the browser.
jest.mock('@/components/charts/Chart', () => ({ Chart: () => null, prepareCharts: () => {} }));

interface Asked {
  /** The last part of the address. */
  name: string;
  query: Record<string, unknown>;
}
let asked: Asked[];
/** Replies by name; all others are good and bring nothing. */
let replies: Record<string, (query: Record<string, unknown>) => unknown>;

const ok = (data: unknown) => ({ code: 200, msg: '', data });
const refused = (msg: string) => ({ code: 500, msg, data: null });
const answer = async (url: string, query: any = {}) => {
  const name = url.slice(url.lastIndexOf('/') + 1);
  asked.push({ name, query: { ...query } });
  return (replies[name]?.({ ...query }) ?? ok(undefined)) as any;
};
const offline = () => Promise.reject(new Error('网络错误'));

const open = (Screen: ComponentType<any>, params?: object) =>
  show(<Screen navigation={{ isFocused: () => true }} route={{ params }} />);
const tab = async (name: string) => {
  fireEvent.press(screen.getAllByRole('tab', { name })[0]);
  await pass(10);
};
const periods = () => [...new Set(asked.map(({ query }) => `${query.startDate}~${query.endDate}`))];
const askedSince = async (action: () => Promise<void>) => {
  asked = [];
  await action();
  return asked.length;
};
const at = (time: string) => jest.setSystemTime(new Date(time));

beforeEach(() => {
  jest.useFakeTimers();
  at('2024-02-29T23:30:00');
  asked = [];
  replies = {};
  toasts.length = 0;
  jest.spyOn(httpClient, 'get').mockImplementation(answer);
  jest.spyOn(httpClient, 'post').mockImplementation(answer);
  vehicleModel.changeState({ mock: false, currentCar: { vin: 'V1', plateNumber: '川A1' } as any });
});
afterEach(() => {
  jest.clearAllTimers();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

describe('the fleet report', () => {
  test('left while it opens it has asked for nothing', async () => {
    const page = open(FleetOperation);
    await pass(400);
    page.unmount();
    await pass(1000);
    expect(asked).toEqual([]);
  });

  test('each section loads its period once, whole months and weeks ending today', async () => {
    open(FleetOperation);
    await pass(600);
    expect(periods()).toEqual(['undefined~undefined', '2024-02-23~2024-02-29']);
    // Nine cards, and no hydrogen ranking but after an empty electric one.
    expect(asked.filter(({ query }) => query.reportType === 'week')).toHaveLength(10);

    asked = [];
    await tab('月报');
    expect(periods()).toEqual(['2024-02-01~2024-02-29']);
    expect(
      await askedSince(async () => {
        await tab('周报');
        await tab('月报');
        await tab('2月');
      }),
    ).toBe(0);
    await tab('1月');
    expect(periods()).toEqual(['2024-01-01~2024-01-31']);
  });

  test('after a dead spot the energy ranking begins with the electric ones, unless the user has chosen', async () => {
    const electric = { label: '川A1', value: 5 };
    const rankings = () => asked.map(({ name }) => name).filter((name) => name.includes('energy-sort'));
    const lose = () => (replies['analyze-energy-sort'] = replies['analyze-energy-sort-h'] = offline);
    const find = () => (replies['analyze-energy-sort'] = () => ok([electric]));
    const isShown = (name: string) => !!screen.queryByRole('tab', { name, selected: true });
    lose();
    open(FleetOperation);
    await pass(600);
    expect(isShown('燃电')).toBe(true);
    find();
    asked = [];
    await leaveDeadSpot();
    expect(isShown('纯电')).toBe(true);
    expect(rankings()).toEqual(['analyze-energy-sort']);

    lose();
    await tab('燃电');
    find();
    asked = [];
    await leaveDeadSpot();
    expect(isShown('燃电')).toBe(true);
    expect(rankings()).toEqual(['analyze-energy-sort-h']);
  });

  test('what nobody knows reads "--", what is missing "0"', async () => {
    const basic = later<object>();
    replies.basic = () => basic.promise;
    const page = open(FleetOperation);
    await pass(600);
    expect(screen.getByText('数据更新时间：--')).toBeTruthy();
    expect(screen.queryByText('0台')).toBeNull();
    basic.answer(ok({ sumMileage: '12.36', type: '2', todayTotalEnergyH: 7, todayTotalEnergy: 8 }));
    await pass(10);
    expect(screen.getByText(/^12.4/)).toBeTruthy();
    // Only the number 2 stands for hydrogen.
    expect(screen.getByText('8kWh')).toBeTruthy();
    expect(screen.getAllByText('0台')).toHaveLength(2);
    page.unmount();

    replies.basic = () => refused('系统繁忙');
    open(FleetOperation);
    await pass(600);
    expect(screen.getByText('数据更新时间：--')).toBeTruthy();
    expect(screen.getAllByText('--台')).toHaveLength(2);
  });

  test('a period with both fuels begins with the electric figures, and stays with the chosen ones', async () => {
    replies['analyze-energy-date'] = () =>
      ok([
        { label: '02-28', value: 10, valueH: 1 },
        { label: '02-29', value: 5.25, valueH: 2 },
      ]);
    open(FleetOperation);
    await pass(600);
    expect(screen.getByText('总能耗：15.3 kWh')).toBeTruthy();
    await tab('燃电');
    expect(screen.getByText('总能耗：3.0 kg')).toBeTruthy();
    act(() => changeMissed.emit());
    await pass(10);
    expect(screen.getByText('总能耗：3.0 kg')).toBeTruthy();
  });
});

describe("one truck's report", () => {
  test('stays with its day after midnight, and loads the week when that is first seen', async () => {
    open(VehicleDrivingAnalysis, { vin: 'V9' });
    await pass(1100);
    expect(asked.map(({ query }) => query)).toEqual(
      Array(4).fill({
        type: 2,
        vin: 'V9',
        reportType: 'day',
        startDate: '2024-02-29',
        endDate: '2024-02-29',
      }),
    );
    at('2024-03-01T00:10:00');
    asked = [];
    await tab('周报');
    expect(periods()).toEqual(['2024-02-23~2024-02-29']);
    expect(
      await askedSince(async () => {
        await tab('日报');
        await tab('周报');
        await tab('日报');
      }),
    ).toBe(0);
    expect(screen.getByRole('tab', { name: '3月1日' })).not.toBeSelected();
    expect(screen.getByRole('tab', { name: '2月29日' })).toBeSelected();
  });

  test('the demo truck asks the cloud for nothing, the fleet’s chosen one does', async () => {
    vehicleModel.changeState({ mock: true, currentCar: {} as any });
    const demo = open(VehicleDrivingAnalysis);
    await pass(1100);
    await tab('周报');
    expect(asked).toEqual([]);
    demo.unmount();
    open(VehicleDrivingAnalysis, { vin: 'V9' });
    await pass(10);
    expect(asked).toHaveLength(4);
  });
});

describe("one truck's energy", () => {
  const figures = (mileage: number) => ok({ fuelType: '1', mileage, avgEnergy: 8.25, online: 0 });

  test('a year needs no dates, and a failure leaves no old figure', async () => {
    replies['energy-month'] = () => figures(321);
    open(EnergyStatistics, { type: 2, vin: 'V9', plateNumber: '川A9' });
    await pass(10);
    expect(screen.getByText('321km')).toBeTruthy();
    expect(screen.getByText('8.3kg')).toBeTruthy();
    expect(screen.queryByText('总回收电量')).toBeNull();

    replies['energy-year'] = offline;
    await tab('近一年');
    expect(asked.at(-1)).toEqual({ name: 'energy-year', query: { vin: 'V9' } });
    expect(screen.getByText('--km')).toBeTruthy();
    await tab('月');
    const month = { vin: 'V9', startDate: '2024-02-01', endDate: '2024-02-29' };
    expect(asked.at(-1)!.query).toEqual(month);

    asked = [];
    await press('选择月份，当前2024-02');
    await press('确定');
    await pass(300);
    expect(asked.map(({ query }) => query)).toEqual([month]);
  });

  test('the figures of one truck never stand under the number of another', async () => {
    replies['energy-month'] = ({ vin }) => (vin === 'V1' ? figures(321) : later().promise);
    open(EnergyStatistics);
    await pass(10);
    expect(screen.getByText('321km')).toBeTruthy();
    act(() => vehicleModel.changeState({ currentCar: { vin: 'V2', plateNumber: '川A2' } }));
    await pass(10);
    expect(screen.getByText('川A2')).toBeTruthy();
    expect(screen.queryByText('321km')).toBeNull();
  });
});

describe("the fleet's energy", () => {
  const reply = (vehicles: object[]) => ok({ hasE: true, totalE: { mileage: 100 }, listE: vehicles });
  const truck = (number: number) => ({ vin: `V${number}`, plateNumber: `川A${number}` });

  test('the same period asks for nothing, a failed reload keeps the figures, another period does not', async () => {
    replies.energy = () => reply([truck(1), truck(2)]);
    open(EnergyManagement);
    await pass(10);
    expect(asked[0].query).toEqual({ type: 'day', startTime: '2024-02-29', endTime: '2024-02-29' });
    expect(await askedSince(() => tab('日'))).toBe(0);
    fireEvent.press(screen.getByLabelText(/^第2名 川A2/));
    expect(screen.getByLabelText(/^第2名 川A2/)).toBeSelected();

    replies.energy = () => refused('');
    fireEvent(screen.UNSAFE_getByProps({ refreshing: false }), 'refresh');
    await pass(10);
    expect(toasts).toEqual(['能耗数据请求失败']);
    expect(screen.getByText('川A2')).toBeTruthy();

    await tab('自定义');
    expect(asked.at(-1)!.query).toEqual({ type: 'month', startTime: '2024-01-30', endTime: '2024-02-29' });
    expect(screen.queryByText('川A2')).toBeNull();
    expect(screen.getAllByText('-')).toHaveLength(4);
  });

  test('of a large fleet only the rows near the window are drawn', async () => {
    replies.energy = () => reply(Array.from({ length: 1500 }, (_, index) => truck(index + 1)));
    open(EnergyManagement);
    await pass(10);
    expect(screen.getAllByLabelText(/^第\d+名/).length).toBeLessThan(70);
  });
});

describe('charging', () => {
  const charging = (soc: number) => ({ vin: 'V1', plateNumber: '川A1', soc, lng: 104, lat: 31 });

  test('the list follows the trucks, keeps them through a failure and says so once', async () => {
    replies['charging-list'] = () => ok([charging(40)]);
    replies.regeo = () => new Promise(() => {});
    open(ChargingMonitor);
    await pass(10);
    // The street is still looked for.
    expect(screen.getByText('充电车辆(1)')).toBeTruthy();
    replies['charging-list'] = () => ok([charging(41), { plateNumber: '川A2' }]);
    await pass(10000);
    expect(screen.getByText('41%')).toBeTruthy();
    expect(screen.getByText('未知位置')).toBeTruthy();

    replies['charging-list'] = offline;
    await pass(30000);
    expect(toasts).toEqual(['获取充电监控列表失败!']);
    expect(screen.getByText('充电车辆(2)')).toBeTruthy();

    expect(
      await askedSince(async () => {
        await tab('充电记录');
        await pass(30000);
      }),
    ).toBe(1);
  });

  test('past charges stand under their days, and a record on two pages shows once', async () => {
    const record = (number: number, day: string) => ({
      vin: `V${number}`,
      plateNumber: `川A${number}`,
      startTime: `${day} 08:00:00`,
      startSoc: '19',
      endSoc: 80.1,
    });
    const first = Array.from({ length: 10 }, (_, index) => record(index, '2024-02-29'));
    replies['ele-list-dept'] = ({ current }) =>
      ok({ total: 11, records: current === 1 ? first : [first[9], record(10, '2024-02-28')] });
    open(ChargingMonitor);
    await tab('充电记录');
    await pass(200);
    expect(screen.getByText('充电记录(11)')).toBeTruthy();
    fireEvent(screen.UNSAFE_getByProps({ onEndReachedThreshold: 0.2 }), 'endReached');
    await pass(500);
    expect(screen.getAllByText('2024-02-29')).toHaveLength(1);
    expect(screen.getAllByText('2024-02-28')).toHaveLength(1);
    expect(screen.getAllByText('川A9')).toHaveLength(1);
    expect(screen.getAllByText('SOC差 61.1%')[0]).toBeTruthy();
  });
});
