/*
 * Checks that a failing child is contained, both among Parts and inside an Overlay. `Card` reads
 * the shared `record`, which is undefined before each test, so it throws while rendering until a
 * test fills it in.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { Overlay } from '@/components/dialogs/Overlay';
import { Text } from '@/components/Text';
import { show } from '@/testing/screen';
import { Parts } from './Boundary';

const RETRY = '加载失败，点击重试';
let record: { name: string } | undefined;
const Card = () => <Text>{record!.name}</Text>;

beforeEach(() => (record = undefined));

test('a card that breaks leaves the others, and can be tried again', () => {
  show(
    <Parts>
      <Card />
      <Text>门锁</Text>
    </Parts>,
  );
  expect(screen.getByText('门锁')).toBeTruthy();
  // This has to come before the press: retry renders the card again, which would otherwise break
  // once more.
  record = { name: '空调' };
  fireEvent.press(screen.getByText(RETRY));
  expect(screen.getByText('空调')).toBeTruthy();
});

test('a sheet whose content breaks leaves the page, and still closes', () => {
  const close = jest.fn();
  show(
    <>
      <Text>爱车</Text>
      <Overlay name="对话框" visible onClose={close}>
        <Card />
      </Overlay>
    </>,
  );
  expect(screen.getByText('爱车')).toBeTruthy();
  fireEvent.press(screen.getByLabelText('关闭弹窗'));
  expect(close).toHaveBeenCalled();
});
