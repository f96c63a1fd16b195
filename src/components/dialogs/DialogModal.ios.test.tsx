import { render, screen } from '@testing-library/react-native';
import { DialogModal } from './DialogModal';
import { PortalHost } from './Portal';

jest.mock('@/core/phone', () => ({ isAndroid: false, isIos: true }));

it.each([
  [false, ['继续']],
  [true, ['取消', '好的']],
])('with configIos %s an iPhone is offered %j', (configIos, buttons) => {
  render(
    <>
      <DialogModal visible title="" content="" configIos={configIos} />
      <PortalHost />
    </>,
  );
  expect(screen.getAllByRole('button').map((button) => button.props.accessibilityLabel)).toHaveLength(
    buttons.length,
  );
  buttons.forEach((text) => expect(screen.getByText(text)).toBeTruthy());
});
