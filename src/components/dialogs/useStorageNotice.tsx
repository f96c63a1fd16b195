import { useState } from 'react';
import { checkAndroidWrite, judgeAndroidWrite } from '@/core/permissions';
import { isAndroid } from '@/core/phone';
import { DataStorage } from '@/core/storage';
import { DialogModal } from './DialogModal';

/**
 * Says what the phone's storage is wanted for, before the first file that an Android phone is to keep. The user then
 * presses again: `isAllowed` is false while the notice shows. The screen draws `notice` beside its other dialogs.
 */
export function useStorageNotice(noticeKey: string, content: string) {
  const [shown, setShown] = useState(false);

  const isAllowed = async () => {
    const allowed = !isAndroid || !!(await DataStorage.get(noticeKey)) || (await checkAndroidWrite());
    if (!allowed) setShown(true);
    return allowed;
  };
  const accept = () => {
    void DataStorage.save(noticeKey, 'true');
    void judgeAndroidWrite();
  };
  const notice = (
    <DialogModal
      visible={shown}
      title="我们将获取媒体或存储权限"
      content={content}
      onModalClose={() => setShown(false)}
      onConfirm={accept}
    />
  );
  return { isAllowed, notice };
}
