import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Text } from '@/components/Text';
import { PageContainer } from './PageContainer';

test('the bar counts what is ticked and hands it on, and is deaf while the list loads', () => {
  const schedule = jest.fn();
  function Trucks({ isLoading }: { isLoading: boolean }) {
    const [chosen, setChosen] = useState(0);
    const bar = {
      selectedCount: chosen,
      isAllSelect: chosen === 3,
      onToggleAllSelect: () => setChosen(chosen === 3 ? 0 : 3),
      onConfirm: () => schedule(chosen),
    };
    return (
      <PageContainer showBottomBar confirmText="预约安装" {...(isLoading ? {} : bar)}>
        <Text>车辆</Text>
      </PageContainer>
    );
  }
  const { rerender } = render(<Trucks isLoading />);
  const all = () => screen.getByRole('checkbox', { name: '全选' });
  fireEvent.press(all());
  fireEvent.press(screen.getByText('预约安装'));
  expect(schedule).not.toHaveBeenCalled();

  rerender(<Trucks isLoading={false} />);
  expect(screen.getByText('已选择0辆')).toBeTruthy();
  fireEvent.press(all());
  expect(all()).toBeChecked();
  expect(screen.getByText('已选择3辆')).toBeTruthy();
  fireEvent.press(screen.getByText('预约安装'));
  expect(schedule).toHaveBeenCalledWith(3);
});
