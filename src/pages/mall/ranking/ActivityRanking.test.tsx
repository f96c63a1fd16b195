import { fireEvent, screen } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import type { ActivityRecord } from '@/api/activity';
import { httpClient } from '@/core/http';
import { activityModel } from '@/store/models/activityModel';
import { later } from '@/testing/fakeCloud';
import { pass, show } from '@/testing/screen';
import ActivityMineRanking from '../ActivityMineRanking';
import ActivityRanking from '../ActivityRanking';

jest.mock('@shopify/flash-list', () => ({ FlashList: jest.requireActual('react-native').FlatList }));
jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));
jest.mock('@/components/useTitleFace', () => ({ useTitleFace: () => ({}) }));
jest.mock('@/components/web/HtmlView', () => ({ HtmlView: () => null }));

const tree = [
  { name: '纯电动', fuelType: 1, vehicleTypeList: [{ vehicleType: 7, typeName: '牵引车' }] },
  { name: '氢燃料', fuelType: 2, vehicleTypeList: [{ vehicleType: 8, typeName: '洗扫车' }] },
  { name: '甲醇', fuelType: 3, vehicleTypeList: [] },
];
const data: Partial<ActivityRecord> = {
  activityId: 1,
  type: 2,
  instalments: [
    { id: 21, title: '春季赛', status: 3 },
    { id: 22, title: '夏季赛', status: 2 },
    { id: 23, title: '秋季赛', status: 1 },
  ],
};

let asked: string[];
let answers: Record<string, (query: any) => unknown>;
const ok = (found: unknown) => ({ code: 200, data: found });
const rows = (plateNumber: string, figure: number) => ok([{ number: 4, plateNumber, data: figure }]);
const tap = async (text: string) => {
  fireEvent.press(screen.getByText(text));
  await pass(10);
};
const open = async (Screen: ComponentType<any>, params?: object) => {
  show(<Screen navigation={{}} route={{ params }} />);
  await pass(10);
};

beforeEach(() => {
  jest.useFakeTimers();
  asked = [];
  answers = { 'vehicle-tree': () => ok(tree), 'mileage-rank': () => rows('川A12345D', 118.5) };
  activityModel.changeActivitys({ vehicleTypeTree: [] });
  jest.spyOn(httpClient, 'get').mockImplementation(async (url, query: any = {}) => {
    const name = url.slice(url.lastIndexOf('/') + 1);
    asked.push([name, query.id, query.fuelType, query.vehicleType].filter(Boolean).join(' '));
    return (answers[name]?.(query) ?? { code: 500 }) as any;
  });
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('only the newest choice counts, and rows keep the unit that they came with', async () => {
  const slow = { 1: later<object>(), 2: later<object>() };
  await open(ActivityRanking, { data });
  expect(asked).toEqual(['vehicle-tree', 'mileage-rank 22 1 7']);
  answers['mileage-rank'] = ({ fuelType }) => slow[fuelType as 1 | 2].promise;
  await tap('纯电动');
  await tap('氢燃料');
  expect(screen.getByText('118.5kWh')).toBeTruthy();
  slow[2].answer(rows('粤B00001F', 8.2));
  await pass(10);
  slow[1].answer(rows('川A99999D', 111));
  await pass(10);
  expect(screen.getByText('粤B**001F')).toBeTruthy();
  expect(screen.getByText('8.2kg')).toBeTruthy();
  expect(screen.queryByText(/kWh/)).toBeNull();
});

test('instalments pressed one after the other lead to one request', async () => {
  await open(ActivityRanking, { data });
  asked = [];
  await tap('春季赛');
  await pass(400);
  await tap('秋季赛');
  await pass(580);
  expect(asked).toEqual([]);
  await pass(20);
  expect(asked).toEqual(['mileage-rank 23 1 7']);
});

test('says "暂无排名信息" of an answer without rows or a choice without a question, not of a failure', async () => {
  answers['vehicle-tree'] = () => Promise.reject(new Error('网络错误'));
  await open(ActivityRanking, { data });
  expect(screen.queryByText('暂无排名信息')).toBeNull();
  answers['vehicle-tree'] = () => ok(tree);
  answers['mileage-rank'] = () => ({ code: 500, data: null });
  await tap('重新加载');
  expect(screen.getByText('重新加载')).toBeTruthy();
  answers['mileage-rank'] = () => ok(null);
  await tap('重新加载');
  expect(screen.getByText('暂无排名信息')).toBeTruthy();

  answers['mileage-rank'] = () => rows('川A12345D', 1);
  await tap('纯电动');
  expect(screen.queryByText('暂无排名信息')).toBeNull();
  asked = [];
  await tap('甲醇');
  expect(screen.getByText('暂无排名信息')).toBeTruthy();
  expect(asked).toEqual([]);
});

test("the user's own vehicles stand by type, each with its unit", async () => {
  answers['mileage-rank-personal'] = () =>
    ok([
      { vehicleTypeName: '纯电动牵引车', data: [{ number: 12, data: 110 }] },
      { vehicleTypeName: '氢燃料洗扫车', data: [{ number: 5, data: 7.5 }] },
    ]);
  await open(ActivityMineRanking, { data });
  expect(screen.getByText('110kWh')).toBeTruthy();
  await tap('氢燃料洗扫车');
  expect(screen.getByText('7.5kg')).toBeTruthy();
  await tap('第三期');
  expect(screen.getByText('110kWh')).toBeTruthy();
  expect(asked).toEqual(['mileage-rank-personal 21', 'mileage-rank-personal 23']);
});

test.each([ActivityRanking, ActivityMineRanking])('opens by its name alone', async (Screen) => {
  answers['mileage-rank-personal'] = () => ok([]);
  await open(Screen);
  expect(screen.getByText('暂无排名信息')).toBeTruthy();
});
