/*
 * Drives the power take-off screen against a simulated truck: the tests press and type, read the
 * frames sent and feed in the answers. The hand brake's tie and the speed share the command type
 * `pto_set` and differ by `operate`, 1 for the tie and 2 for the speed. The truck's reports are
 * played by changing the model directly, apart from the answers to commands.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { powerTakeOffModel } from '@/store/models/powerTakeOffModel';
import { vehicleModel } from '@/store/models/vehicleModel';
import { isBusy, pass, show, toasts } from '@/testing/screen';
import { answer, frames, prepareTruck } from './controls/testing/truck';
import PowerTakeOffs from './PowerTakeOffs';

jest.mock('@react-navigation/native', () => ({
  useNavigation: () => ({ navigate: jest.fn(), isFocused: () => true }),
}));

const commands = () => frames.filter(({ type }) => type === 'pto_set').map(({ param }) => param);
const queries = () => frames.filter(({ method }) => method.endsWith('query')).length;
/**
 * A success unless told otherwise: `fields` is spread last, so a test can replace the result, as
 * with 4 for a failure.
 */
const pto = (fields: object) => ({ data: { type: 'pto_set', result: 3, tip: true, ...fields } });
const isWaiting = () => !!screen.queryByText('加载中');
const brake = () => screen.getByLabelText('取力器关联手刹状态');
const isTurning = () => isBusy(/手刹状态/);
const set = async (speed: string) => {
  fireEvent.changeText(screen.getByLabelText('转速值'), speed);
  fireEvent.press(screen.getByText('确认设置'));
  await pass(10);
};

// The order matters: the operation list is added to the car that prepareTruck has set, and the
// model is cleared before the screen first reads it.
beforeEach(async () => {
  await prepareTruck();
  const { currentCar } = vehicleModel.getState();
  const operateTypeList = [{ id: 1, operateKey: 'pto_set', operateName: '取力器' }];
  vehicleModel.changeState({ currentCar: { ...currentCar, operateTypeList } });
  powerTakeOffModel.clearInfo();
  show(<PowerTakeOffs navigation={{} as any} route={{} as any} />);
});
afterEach(() => {
  jest.clearAllTimers();
  jest.restoreAllMocks();
});

test('untying from the hand brake is asked first, and the switch turns only with the truck', async () => {
  // With the model just cleared the brake counts as tied, so the press raises the question;
  // cancelling it must send nothing even after 500 ms.
  fireEvent.press(brake());
  fireEvent.press(screen.getByText('取消'));
  await pass(500);
  expect(commands()).toEqual([]);
  fireEvent.press(brake());
  fireEvent.press(screen.getByText('确定'));
  await pass(10);
  expect(commands()).toEqual([{ operate: 1, option: 2 }]);
  expect(isTurning()).toBe(true);
  // The truck's report and its answer are both in before the switch is expected to rest. Now
  // untied, the next press sends option 1 at once, without a question.
  act(() => powerTakeOffModel.changeState({ handBrkAssociationSts: 'not_connected' }));
  answer(pto({ param: { operate: 1, option: 2 } }));
  expect(isTurning()).toBe(false);
  fireEvent.press(brake());
  await pass(10);
  expect(commands()[1]).toEqual({ operate: 1, option: 1 });
  expect(toasts).toEqual(['取力器关联手刹控制成功']);
});

test('each command ends with its own answer', async () => {
  act(() => powerTakeOffModel.changeState({ handBrkAssociationSts: 'not_connected' }));
  fireEvent.press(brake());
  await pass(10);
  await set('1234');
  // The speed goes out in steps of ten: 1234 becomes 1230.
  expect(commands()[1]).toEqual({ operate: 2, option: 1230 });
  // A failure for `operate` 1 ends only the brake's wait and brings one query. The speed's wait
  // runs on until its own timeout, which falls within the 60 seconds.
  answer(pto({ param: { operate: 1, option: 1 }, result: 4 }));
  expect([isTurning(), isWaiting(), queries()]).toEqual([false, true, 1]);
  await pass(60000);
  expect(isWaiting()).toBe(false);
  expect(toasts).toEqual(['取力器关联手刹控制失败', '取力器转速值指令设置超时']);
});

test('a chosen speed stays through reports, refusals and all until the truck has taken it', async () => {
  const field = () => screen.getByLabelText('转速值').props.value;
  const report = (ptoActSpd: string) => act(() => powerTakeOffModel.changeState({ ptoActSpd }));
  const confirm = async () => {
    fireEvent.press(screen.getByText('确认设置'));
    await pass(10);
  };
  // Leaving the field without typing is no choice, so the next report still replaces its value.
  report('0998');
  fireEvent(screen.getByLabelText('转速值'), 'blur');
  report('1003');
  expect(field()).toBe('1003');

  // From here 1500 is the user's choice. It outlasts a report, a refusal and another report, and
  // is sent again unchanged; only after the successful answer does the field follow the reports,
  // to 1498.
  fireEvent.press(screen.getByRole('button', { name: '1500' }));
  report('0998');
  await confirm();
  answer({ code: 10712, errMsg: '车辆行驶中' });
  report('1003');
  expect(field()).toBe('1500');
  await confirm();
  answer(pto({ param: { operate: 2, option: 1500 } }));
  expect(commands()).toEqual(Array(2).fill({ operate: 2, option: 1500 }));
  report('1498');
  expect(field()).toBe('1498');

  fireEvent.press(screen.getByRole('button', { name: '2000' }));
  // Turning to another vehicle drops the unsent 2000, and the last reported speed returns.
  act(() => vehicleModel.changeState({ switchingTo: 'V2' }));
  expect(field()).toBe('1498');
});

// Each row holds the answer, whether the speed's wait goes on, and the toasts. A refusal naming no
// type ends the wait too; one naming `door` leaves it running, yet its text is shown and the state
// is asked for.
test.each([
  [
    'the cloud refuses it',
    { code: 10603, msg: '车辆离线', data: { type: 'pto_set', operate: 2 } },
    false,
    ['车辆离线'],
  ],
  ['the truck refuses', { code: 10712, errMsg: '车辆行驶中' }, false, ['车辆行驶中']],
  [
    'another control is refused',
    { code: 10603, msg: '车辆离线', data: { type: 'door' } },
    true,
    ['车辆离线'],
  ],
])('when %s, the real state is asked for', async (_, result, waits, texts) => {
  await set('800');
  answer(result);
  expect([isWaiting(), queries(), toasts]).toEqual([waits, 1, texts]);
});
