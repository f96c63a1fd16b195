import { fireEvent, screen } from '@testing-library/react-native';
import { show, turn } from '@/testing/screen';
import { PreheatTimeModal } from './PreheatTimeModal';

test('another hour keeps the minute, where it has that one', () => {
  jest.useFakeTimers({ now: new Date('2026-03-01T10:00:30') });
  const onSubmit = jest.fn();
  show(<PreheatTimeModal open onClose={() => {}} onSubmit={onSubmit} />);
  const confirm = () => fireEvent.press(screen.getByText('确定'));
  turn('分', '30');
  turn('时', '11');
  confirm();
  turn('分', '02');
  turn('时', '10');
  confirm();
  expect(onSubmit.mock.calls.flat()).toEqual(['11:30', '10:05']);
  jest.useRealTimers();
});
