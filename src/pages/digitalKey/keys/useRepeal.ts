import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { repealShareDigitalKey } from '@/digitalKey';
import type { DigitalKeyRecord } from '@/store/models/bleKeyModel';
import { keyFailure } from './keyFailure';
import { maskPhone } from './keyRules';

/** Takes keys back that the owner has shared; several may be on their way at a time. */
export function useRepeal(vin: string, onRepealed: (dkId: string) => void) {
  const { isRunning, run } = useAction();

  const repeal = ({ dkId, remark, phoneNumber }: DigitalKeyRecord) => {
    if (!vin.trim()) return showToast('车辆信息获取失败，请重试');
    void run(
      async (isHere) => {
        await repealShareDigitalKey({ vin, dkId }).catch((error) => {
          throw keyFailure(error, '撤销分享失败，请重试');
        });
        if (!isHere()) return;
        onRepealed(dkId);
        showToast('撤销分享成功');
      },
      { order: dkId, change: `撤销${remark || maskPhone(phoneNumber)}的数字钥匙` },
    );
  };
  return { isRepealing: isRunning, repeal };
}
