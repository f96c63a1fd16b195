import { useEffect, useRef, useState } from 'react';
import { showToast } from '@/core/toast';
import { repealShareDigitalKey } from '@/digitalKey';

/** Takes keys back that the owner has shared; several may be on their way at a time, each of them once. */
export function useRepeal(vin: string, onRepealed: (dkId: string) => void) {
  const [repealing, setRepealing] = useState<readonly string[]>([]);
  const running = useRef(new Set<string>());
  const isHere = useRef(true);
  useEffect(() => {
    isHere.current = true;
    return () => void (isHere.current = false);
  }, []);

  const mark = (dkId: string, isRunning: boolean) => {
    if (isRunning) running.current.add(dkId);
    else running.current.delete(dkId);
    setRepealing([...running.current]);
  };

  const repeal = async (dkId: string) => {
    if (!vin.trim()) return showToast('车辆信息获取失败，请重试');
    if (running.current.has(dkId)) return;
    mark(dkId, true);
    try {
      await repealShareDigitalKey({ vin, dkId });
      if (isHere.current) {
        onRepealed(dkId);
        showToast('撤销分享成功');
      }
    } catch {
      // The reason is in the log.
      if (isHere.current) showToast('撤销分享失败，请重试');
    }
    mark(dkId, false);
  };
  return { repealing, repeal };
}
