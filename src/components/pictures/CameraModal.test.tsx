import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { PortalHost } from '@/components/dialogs/Portal';
import { DataStorage } from '@/core/storage';
import { toastShown } from '@/core/toast';
import type { PictureAnswer } from '@/platform/camera/types';
import { CameraModal, type CameraModalHandle } from './CameraModal';

let mockAnswer: PictureAnswer;
jest.mock('@/platform/camera', () => ({
  camera: { takePicture: async () => mockAnswer, pickPicture: async () => mockAnswer },
}));
let mockAllowed = true;
jest.mock('@/core/permissions', () => ({
  judgeAndroidCamera: async () => mockAllowed,
  judgeAndroidStorage: async () => mockAllowed,
}));

const LIMIT = 10485760;
const picture = (size: number): PictureAnswer => ({
  picture: { path: 'file:///a.jpg', mime: 'image/jpeg', data: 'AAAA', size },
});

let heard: string[];
toastShown.on((text) => heard.push(`toast ${text}`));
beforeEach(async () => {
  heard = [];
  mockAllowed = true;
  await DataStorage.clear();
});

async function open(tipModelKey = 'notice') {
  const handle = createRef<CameraModalHandle>();
  render(
    <>
      <CameraModal
        sharedRef={handle}
        tipModelKey={tipModelKey}
        cameraText="拍照"
        albumText="相册"
        onBeforeUpload={() => heard.push('before')}
        onUploadSuccess={({ file, url }, { path }) => heard.push(`${file} "${url}" ${path}`)}
        onUploadError={({ message }) => heard.push(message)}
      />
      <PortalHost />
    </>,
  );
  const show = () => act(async () => handle.current?.show());
  await show();
  return show;
}
const press = (text: string) => act(async () => fireEvent.press(screen.getByText(text)));

test('the notice comes until it is accepted, for each of its owners', async () => {
  const show = await open();
  await press('取消');
  expect(await DataStorage.get('notice')).toBeNull();
  await show();
  await press('好的');
  expect(screen.getByText('拍照')).toBeTruthy();
  expect(await DataStorage.get('notice')).toBe('true');
  screen.unmount();

  await open('notice');
  expect(screen.getByText('拍照')).toBeTruthy();
  screen.unmount();
  await open('another');
  expect(screen.queryByText('拍照')).toBeNull();
});

test.each<[string, string, PictureAnswer, boolean, string[]]>([
  ['a picture', '拍照', picture(LIMIT), true, ['before', 'data:image/jpeg;base64,AAAA "" file:///a.jpg']],
  ['a picture one byte too large', '相册', picture(LIMIT + 1), true, ['图片大小不能超过10MB']],
  ['a closed camera', '拍照', { failure: 'cancelled' }, true, ['已取消拍摄图片']],
  ['a closed album', '相册', { failure: 'cancelled' }, true, ['已取消选择图片']],
  [
    'a picker without permission',
    '相册',
    { failure: 'permission' },
    true,
    ['获取相册权限失败，请到设置中开启相册权限！'],
  ],
  ['a broken camera', '拍照', { error: new Error('camera') }, true, ['camera']],
  ['no permission', '拍照', picture(1), false, ['toast 获取相机权限失败，请到设置中开启相机权限！']],
])('%s', async (_, row, answer, allowed, calls) => {
  await DataStorage.save('notice', 'true');
  mockAnswer = answer;
  mockAllowed = allowed;
  await open();
  await press(row);
  expect(heard).toEqual(calls);
});
