import { act, fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Button } from '@/components/forms/Button';
import { pass, show, turn } from '@/testing/screen';
import { DateTimeWheels } from './DateTimeWheels';
import { DayModal } from './DayModal';
import { OptionWheels, optionsAt, type Option, type OptionValues } from './OptionWheels';
import { PickerSheet } from './PickerSheet';
import { useAtOpening } from './useAtOpening';
import { Wheel } from './Wheel';

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 2, 31, 9) }));
afterEach(() => jest.useRealTimers());

const confirm = (text = '确定') => fireEvent.press(screen.getByText(text));
test('"确定" returns what stands in the bands, also while several wheels still swing', () => {
  const onSubmit = jest.fn();
  show(
    <DayModal
      open
      defaultValue={{ label: '3月31日', value: '2026-03-31' }}
      onClose={jest.fn()}
      onSubmit={onSubmit}
    />,
  );
  turn('月', '2月');
  turn('日', '30日');
  confirm();
  expect(onSubmit.mock.calls).toEqual([[{ label: '2月28日', value: '2026-02-28' }]]);
});

test('only a turn by the user counts', async () => {
  const onChange = jest.fn();
  show(<Wheel label="小时" texts={['08', '09', '10']} index={2} onChange={onChange} />);
  const row = screen.getAllByRole('radio')[0];
  fireEvent.scroll(row, { nativeEvent: { contentOffset: { y: 0 } } });
  await pass(1000);
  fireEvent(row, 'touchMove');
  fireEvent(row, 'touchEnd');
  await pass(1000);
  expect(onChange).not.toHaveBeenCalled();

  fireEvent(row, 'scrollBeginDrag');
  fireEvent.scroll(row, { nativeEvent: { contentOffset: { y: 0 } } });
  await pass(5000);
  expect(onChange).not.toHaveBeenCalled();
  turn('小时', '09');
  await pass(1000);
  fireEvent.press(row);
  expect(onChange.mock.calls).toEqual([[1], [0]]);
});

test('a range is chosen to the second, its end from its start on', () => {
  const onSubmit = jest.fn();
  function RangeSheet() {
    const [start, setStart] = useState<string | undefined>('2026-03-30 09:00:00');
    const [end, setEnd] = useState<string | undefined>('2026-03-31 09:00:00');
    const [isEnd, setIsEnd] = useState(false);
    const last = '2026-03-31 09:00:00';
    return (
      <PickerSheet
        open
        title={isEnd ? '选择结束时间' : '选择开始时间'}
        cancelText={isEnd ? '上一步' : '取消'}
        confirmText={isEnd ? '确定' : '下一步'}
        onClose={jest.fn()}
        onConfirm={() => (isEnd ? onSubmit(start, end) : setIsEnd(true))}
      >
        {isEnd ? (
          <DateTimeWheels key="end" value={end} range={{ first: start!, last }} onChange={setEnd} />
        ) : (
          <DateTimeWheels
            key="start"
            value={start}
            range={{ first: '2025-03-31 09:00:00', last }}
            onChange={setStart}
          />
        )}
      </PickerSheet>
    );
  }
  show(<RangeSheet />);
  turn('秒', '07秒');
  turn('时', '23时');
  confirm('下一步');
  turn('日', '30日');
  expect(() => turn('分', '60分')).toThrow();
  confirm();
  expect(onSubmit.mock.calls).toEqual([['2026-03-30 23:00:07', '2026-03-30 23:00:07']]);
});

test('options that come after opening can be chosen at once; each opening begins anew', async () => {
  const onSubmit = jest.fn();
  const series: Option[] = [
    { label: '牵引车', value: '牵引车', children: [{ label: '6×4', value: 1 }] },
    {
      label: '载货车',
      value: '载货车',
      children: [
        { label: '4×2', value: 2 },
        { label: '8×4', value: 3 },
      ],
    },
  ];
  let load!: (options: Option[]) => void;
  function TypeSheet() {
    const [options, setOptions] = useState<Option[]>([]);
    const [open, setOpen] = useState(true);
    load = setOptions;
    const [values, setValues] = useAtOpening<OptionValues | undefined>(open, ['载货车', '3']);
    const submit = () => onSubmit(optionsAt(options, values, 2).map(({ label }) => label));
    return (
      <>
        <Button text="车型" onPress={() => setOpen(true)} />
        <PickerSheet open={open} title="选择车型" onClose={() => setOpen(false)} onConfirm={submit}>
          <OptionWheels options={options} labels={['系列', '车型']} values={values} onChange={setValues} />
        </PickerSheet>
      </>
    );
  }
  show(<TypeSheet />);
  confirm();
  act(() => load(series));
  confirm();
  turn('系列', '牵引车');
  confirm();
  confirm('取消');
  await pass(500);
  fireEvent.press(screen.getByText('车型'));
  confirm();
  expect(onSubmit.mock.calls.flat()).toEqual([[], ['载货车', '8×4'], ['牵引车', '6×4'], ['载货车', '8×4']]);
});
