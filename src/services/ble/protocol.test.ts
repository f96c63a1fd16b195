import { QuorCarBluetoothProtocol as protocol, SubCommand } from './protocol';

beforeEach(() => {
  jest.spyOn(console, 'info').mockImplementation(() => {});
});
afterEach(() => jest.restoreAllMocks());

test.each([
  ['door unlock, 18 s', [0x10, 5, SubCommand.DoorUnlockLock, 1, 18000], '10 00 05 02 01 46 50'],
  [
    'heartbeat with the last serial number',
    [0x10, 65535, SubCommand.VehicleWakeUp, 1, 60000],
    '10 ff ff 01 01 ea 60',
  ],
  ['status query', [0x11, 0x1234, 0, 1, 9000], '11 12 34 00 01'],
  ['find the vehicle, its own time-out', [0x10, 1, SubCommand.CarFinding, 3], '10 00 01 04 03 27 10'],
  ['an unknown sub-command', [0x10, 1, 0x0f, 0], '10 00 01 0f 00 75 30'],
] as const)('builds %s', (_, [cmd, sn, subCmd, data, timeout], bytes) => {
  expect(Buffer.from(protocol.buildCommand(cmd, sn, subCmd, data, timeout)).toString('hex')).toBe(
    bytes.replace(/ /g, ''),
  );
});

test('reads a reply and refuses a torn one', () => {
  expect(protocol.parseDataField([0, 1, 0x50, 1, 0, 2, 1])).toEqual({
    permissionMask: 1,
    cmd: 0x50,
    sn: 256,
    subCmd: 2,
    data: [1],
  });
  expect(() => protocol.parseDataField([0, 1, 0x50, 1, 0, 2])).toThrow('数据域长度不足，至少需要7字节');
});

test('decodes each byte of a status report by its own table', () => {
  const report = (changes: Record<number, number>) =>
    protocol.parseStatusResponseFromData(Array.from({ length: 29 }, (_, index) => changes[index] ?? 0));
  expect(
    report({ 0: 2, 1: 2, 3: 7, 9: 15, 10: 22, 11: 0, 12: 65, 13: 1, 17: 1, 20: 6, 28: 200 }),
  ).toMatchObject({
    VDCU_A: '无效',
    KeyInsertStatus: '未知',
    VCU_VCUPDUPosition: '无效',
    ACBlowGear: 'Invalid',
    ACTemperatureSetting: 22,
    AC_ExternalTemp: -40,
    AC_InteriorTemp: 25,
    DCM_DriverDoorLockSts: 'Lock',
    DCM_PassengerDoorLockSts: 'Unlock',
    DCM_DriverWindowStatus: 'Open',
    VDCU_SeatHeatedGearSts: '6Gear',
    BTReserve6Status: 200,
  });
});

test('takes what a short status report has', () => {
  const warning = jest.spyOn(console, 'warn').mockImplementation(() => {});
  const report = protocol.parseStatusResponseFromData(Array(14).fill(1));
  expect(report).toMatchObject({ DCM_DriverDoorLockSts: 'Lock', DCM_PassengerDoorLockSts: '未知' });
  expect(report.BTReserve1Status).toBeUndefined();
  expect(warning).toHaveBeenCalledWith('0x51数据长度不足: 14字节，期望29字节');
});
