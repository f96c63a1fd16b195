import { routes } from '../src/app/routes';
import type { RouteName, TabName } from '../src/core/navigation';

interface Account {
  phone: string;
  vehicles: { vin: string; plate: string }[];
}

/** Every screen of the app, as its stack knows it, but for the one below all others. */
export const screens = Object.keys(routes).filter((name) => name !== 'Home');

export const tabs: TabName[] = ['discover', 'service', 'car', 'buyACar', 'mine'];

/** What a user's screens are opened with: each takes what it knows from the same record, unless it has its own. */
export async function paramsFor(phone: string, cloud: string) {
  const accounts: Account[] = await (await fetch(`${cloud}/sim/accounts`)).json();
  const [{ vin, plate: plateNumber }] = accounts.find((account) => account.phone === phone)!.vehicles;
  const url = `${cloud}/pages/news/1`;
  const person = { phone, name: '姓名', userId: 1, deptId: 100, deptName: '车队' };
  const article = { id: 1, type: 1, title: '标题', content: '内容', url, detailUrl: url };
  const record = { vin, plateNumber, ...person, ...article, createTime: '2026-12-01 10:00:00' };
  const common = { ...record, data: record, info: record, profile: record, vehicleSelect: [] };
  const own: Partial<Record<RouteName, object>> = {
    BusinessJoin: { data: '' },
    ElectricityManual: { content: 'https://static.example.com/manuals/tractor-electric.pdf' },
    ScreenNews: { screen: '系统通知' },
    ThirdPartyAgreement: { type: 'sdk' },
    VehicleDetailImages: { data: { vehicleTypeId: 11 } },
  };
  return (screen: string) => ({ ...common, ...own[screen as RouteName] });
}
