/*
 * Takes one picture from the album through the real tiles and the real upload hook, with picker,
 * permission and upload replaced. Each row sets what these three answer, then names the toasts and
 * the number of pictures that must be left. A picture whose upload brings no address must not stay
 * in the form.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { DataStorage } from '@/core/storage';
import type { PictureAnswer } from '@/platform/camera/types';
import { show, toasts } from '@/testing/screen';
import { PictureTiles } from './PictureTiles';
import { usePictureUploads } from './usePictureUploads';

/**
 * Jest lifts its mocks above this line and lets them name outside variables only if they begin
 * with `mock`. They are read at the call, so each test can set them first.
 */
let mockAnswer: PictureAnswer;
jest.mock('@/platform/camera', () => ({ camera: { pickPicture: async () => mockAnswer } }));
let mockAllowed: boolean;
jest.mock('@/core/permissions', () => ({ judgeAndroidStorage: async () => mockAllowed }));
const mockUpload = jest.fn<Promise<string | undefined>, [string, string]>();
// The wrapper puts off reading `mockUpload`, which doesn't exist yet when the mock is set up.
jest.mock('@/services/uploadFile', () => ({
  uploadFile: (...file: [string, string]) => mockUpload(...file),
}));

const picture: PictureAnswer = {
  picture: { path: 'file:///a.jpg', mime: 'image/jpeg', data: 'AAAA', size: 9 },
};

/**
 * The hook needs a component to run in.
 */
function Form() {
  return <PictureTiles pictures={usePictureUploads('feedback/')} most={2} noticeKey="notice" />;
}

test.each<[string, PictureAnswer, boolean, () => Promise<string | undefined>, string[], number]>([
  ['a picture that arrives', picture, true, async () => 'address', [], 1],
  ['an album closed without a choice', { failure: 'cancelled' }, true, async () => '', [], 0],
  ['an album not allowed', picture, false, async () => '', ['获取存储权限失败，请到设置中开启存储权限！'], 0],
  ['an upload refused', picture, true, async () => undefined, ['Failed to fetch OBS token'], 0],
  ['an upload that fails', picture, true, () => Promise.reject(new Error('网络错误')), ['网络错误'], 0],
])('%s', async (_, answer, allowed, upload, told, held) => {
  // With the notice already accepted, the choice of the album can be pressed right after the tile.
  await DataStorage.save('notice', 'true');
  toasts.length = 0;
  mockAnswer = answer;
  mockAllowed = allowed;
  mockUpload.mockImplementation(upload);
  show(<Form />);
  await act(async () => fireEvent.press(screen.getByLabelText('添加图片')));
  await act(async () => fireEvent.press(screen.getByText('相册选取')));
  expect(toasts).toEqual(told);
  // Each held picture has one such button, so counting them counts the pictures.
  expect(screen.queryAllByLabelText('删除图片')).toHaveLength(held);
});
