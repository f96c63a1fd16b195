import { fleetMember } from '@/api/fleet';
import { fleetVehicle } from '@/api/vehicle';
import { dayFigures, otherMembers } from './home/figures';
import { invitationFault } from './invite/InviteForm';
import { grantable } from './join/RulesModal';
import { isMobilePhone, mayEdit } from './staff/rights';
import { filterStaff } from './staff/useStaff';
import { filterChoice } from './vehicle/useVehicleChoice';
import { maskedPhone } from './vehicle/MemberRow';

const energyOf = (energyE?: number, energyH?: number) => dayFigures({ energyE, energyH })[2];

test('a day without an answer has no figures, and hydrogen shows in place of electricity', () => {
  expect(dayFigures({}).map(({ value }) => value)).toEqual(['--/--', '--', '--']);
  expect(energyOf(0)).toEqual({ value: '0.0', label: '电耗(kWh)' });
  expect(energyOf(5, 0)).toEqual({ value: '5.0', label: '电耗(kWh)' });
  expect(energyOf(5, 12.345)).toEqual({ value: '12.3', label: '氢耗(kg)' });
  expect([undefined, 0, 1, 5].map(otherMembers)).toEqual(['--', 0, 0, 4]);
});

test.each([
  [3, 3, true, [1, 2, 3]],
  [2, 2, false, [1, 2]],
  [2, 1, true, [1, 2]],
  [1, 1, false, [1]],
  [1, 0, true, [1]],
  [0, 0, false, []],
  [undefined, 1, false, []],
] as const)('role %s changes a member of role %s: %s, and grants %j', (own, member, may, roles) => {
  expect(mayEdit(own, member)).toBe(may);
  expect(grantable(own)).toEqual(roles);
});

test.each([
  ['', '13800000001', '邀请人姓名不能为空！'],
  ['王新', '', '邀请人手机号码不能为空！'],
  ['王新', '11800000001', '手机号码格式不正确！'],
  ['王新', '138 0000001', '手机号码格式不正确！'],
  ['  ', '12800000001', undefined],
])('inviting "%s" at "%s"', (name, phone, fault) => expect(invitationFault(name, phone)).toBe(fault));

test('phones are called, hidden or left alone by what they are', () => {
  expect(['13800000001', '15400000001', '19400000001', '1380000000'].map(isMobilePhone)).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect(['13800000001', '1380000000', '1380000000a'].map(maskedPhone)).toEqual([
    '138****0001',
    '1380000000',
    '1380000000a',
  ]);
});

test('departments match whether their ids are numbers or texts', () => {
  const staff = [
    { userId: 1, nickName: '李冬', deptId: '7' },
    { userId: 2, nickName: '王冬', deptId: 8 },
    { userId: 3, deptId: 7 },
  ].map((member) => fleetMember(member)!);
  const found = (name: string, departments: (number | string)[]) =>
    filterStaff(staff, name, departments).map(({ userId }) => userId);
  expect(found('', [7])).toEqual([1, 3]);
  expect(found('冬', [])).toEqual([1, 2]);
  expect(found('冬', ['8', 9])).toEqual([2]);

  const trucks = [
    { vin: 'LZT001', plateNumber: '川A1', deptId: '7' },
    { vin: 'LZT002', customNumbering: 'a2', deptId: 8 },
  ].map((truck) => fleetVehicle(truck)!);
  expect(filterChoice(trucks, 'A', []).map(({ vin }) => vin)).toEqual(['LZT001']);
  expect(filterChoice(trucks, '002', [8]).map(({ vin }) => vin)).toEqual(['LZT002']);
});
