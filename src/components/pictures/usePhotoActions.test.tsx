import { act, renderHook } from '@testing-library/react-native';
import { DataStorage } from '@/core/storage';
import { toasts } from '@/testing/screen';
import { usePhotoActions } from './usePhotoActions';

const mockFiles = {
  load: jest.fn(async () => 'file:///loaded.png'),
  saveToAlbum: jest.fn(async () => true),
};
jest.mock('@/core/permissions', () => ({ judgeAndroidWrite: async () => true }));
jest.mock('@/platform/pictureFiles', () => ({
  get pictureFiles() {
    return mockFiles;
  },
}));
const mockShare = jest.fn(async () => {});
jest.mock('@/core/share', () => ({ shareToWX: () => mockShare() }));

const offline = () => Promise.reject(new Error('offline'));

beforeEach(async () => {
  toasts.length = 0;
  await DataStorage.save('notice', 'true');
});

const run = async (kind: 'save' | 'share', photo: string | (() => Promise<string>), texts = {}) => {
  const { result } = renderHook(() => usePhotoActions({ noticeKey: 'notice', ...texts }));
  await act(() => result.current[kind](photo));
  return toasts;
};

test('an address is loaded first, a local file goes as it is', async () => {
  expect(await run('save', 'https://cloud.example/a.png')).toEqual(['图片已成功保存到相册']);
  expect(mockFiles.saveToAlbum).toHaveBeenLastCalledWith('file:///loaded.png');
  await run('save', async () => 'file:///card.png');
  expect(mockFiles.saveToAlbum).toHaveBeenLastCalledWith('file:///card.png');
});

test('every failure is told', async () => {
  mockFiles.saveToAlbum.mockResolvedValueOnce(false);
  await run('save', 'file:///a.png', { notSaved: '图片保存失败！' });
  mockFiles.load.mockImplementationOnce(offline);
  await run('save', 'https://cloud.example/a.png', { notSaved: '图片保存失败！' });
  await run('save', offline);
  await run('share', offline);
  mockShare.mockImplementationOnce(offline);
  await run('share', 'file:///a.png', { notShared: '分享失败！' });
  expect(toasts).toEqual([
    '获取存储权限失败，请到设置中开启存储权限！',
    '图片保存失败！',
    '保存图片到相册时出错:offline',
    '分享失败',
    '分享失败！',
  ]);
});
