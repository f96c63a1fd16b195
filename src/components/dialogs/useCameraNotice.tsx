import { useState } from 'react';
import { judgeAndroidCamera } from '@/core/permissions';
import { isAndroid } from '@/core/phone';
import { DataStorage } from '@/core/storage';
import { showToast } from '@/core/toast';
import { DialogModal } from './DialogModal';

/**
 * Stands before the scanner: on Android a notice says what the camera is for, until the user has allowed it once.
 *
 *     const camera = useCameraNotice('TipSaveCamera', () => navigation.navigate('ScreenScan'));
 *     <Button text="扫一扫" onPress={camera.open} />
 *     {camera.notice}
 */
export function useCameraNotice(noticeKey: string, onAllowed: () => void) {
  const [isShown, setShown] = useState(false);
  const open = async () => {
    if (isAndroid && !(await DataStorage.get(noticeKey))) setShown(true);
    else onAllowed();
  };
  const allow = async () => {
    if (!(await judgeAndroidCamera())) return showToast('获取相机权限失败，请到设置中开启相机权限！');
    await DataStorage.save(noticeKey, 'true');
    onAllowed();
  };
  const notice = (
    <DialogModal
      visible={isShown}
      title="我们将获取相机权限"
      content="便于为您提供扫一扫、头像修改、绑定车辆、意见反馈等服务。"
      onModalClose={() => setShown(false)}
      onConfirm={() => void allow()}
    />
  );
  return { open, notice };
}
