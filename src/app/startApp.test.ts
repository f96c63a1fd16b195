import { DataBus, DataBusType } from '@/core/bus';
import { startApp } from './startApp';

let mockType: () => Promise<string | null>;
jest.mock('@/platform/launchMessage', () => ({
  launchMessage: { getMsgType: () => mockType(), onLifeEvent: () => () => {} },
}));
jest.mock('@/account/signOut', () => ({}));
jest.mock('@/digitalKey', () => ({ initPairingCodeTipVersion: async () => undefined }));
jest.mock('@/services/ble/statusService', () => ({
  BluetoothStatusService: { getInstance: () => ({ init: () => {} }) },
}));
jest.mock('@/store/models/resourceModel', () => ({ resourceModel: { loadResource: () => {} } }));

it.each([
  { type: 'spare-car', answer: async () => 'spare-car', opens: true },
  { type: 'joinDept', answer: async () => 'joinDept', opens: true },
  { type: 'another', answer: async () => 'another', opens: false },
  { type: 'no', answer: async () => null, opens: false },
  { type: 'an unreadable', answer: () => Promise.reject(new Error('no module')), opens: false },
])('a launch by $type message asks for the message centre: $opens', async ({ answer, opens }) => {
  jest.useFakeTimers();
  DataBus.destroy(DataBusType.ON_OPEN_MESSAGE);
  mockType = answer;
  const end = startApp();
  await jest.advanceTimersByTimeAsync(1499);
  expect(DataBus.current(DataBusType.ON_OPEN_MESSAGE)).toBeNull();
  await jest.advanceTimersByTimeAsync(1);
  expect(!!DataBus.current(DataBusType.ON_OPEN_MESSAGE)).toBe(opens);
  end();
});
