import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ReportSummary } from '@/api/yearReport';
import type { ApiResponse } from '@/core/http';
import { logError } from '@/core/log';
import { inOrder } from '@/core/newest';
import { cloudReturns, useCloudReturn, type Loss } from '@/core/reachability';
import { showToast } from '@/core/toast';
import type { Stage } from './useStages';

type Ask = () => Promise<ApiResponse<ReportSummary | undefined>>;

/**
 * The year's summary, asked for at each stage: figures that come late fill in while the report is open. The newest
 * request that has brought one counts, also when it was sent at an earlier stage, which `useAnswer` would drop. Without
 * `ask` there is nothing to ask for.
 */
export function useSummary(stage: Stage, ask: Ask | undefined) {
  const [summary, setSummary] = useState<ReportSummary>();
  const [loss, setLoss] = useState<Loss>();
  const [returns, setReturns] = useState(0);
  const requests = useRef({ begin: inOrder(), running: 0, isAnswered: false, isTold: false, isHere: true });
  useEffect(() => {
    const { current } = requests;
    current.isHere = true;
    return () => void (current.isHere = false);
  }, []);

  const tellMissing = useEffectEvent((reason?: string) => {
    const { current } = requests;
    if (current.isAnswered || current.running || current.isTold || !current.isHere) return;
    if (stage !== 'report') return;
    current.isTold = true;
    showToast(reason || '报告数据加载失败，网络恢复后会自动更新');
  });
  const load = useEffectEvent(async () => {
    if (!ask) return tellMissing('暂无车辆，无法生成年度报告');
    const { current } = requests;
    const isNewest = current.begin();
    const at = cloudReturns();
    current.running++;
    const reply = await ask().catch((error) => logError('reqSummaryDriver error', error));
    current.running--;
    if (reply?.data) {
      current.isAnswered = true;
      if (isNewest()) setSummary(reply.data);
      return;
    }
    tellMissing(reply && reply.code !== 200 ? reply.msg : undefined);
    setLoss({ at, isNewest: () => !current.isAnswered && !current.running });
  });

  useEffect(() => void load(), [stage, returns]);
  useCloudReturn(stage === 'report' ? loss : undefined, () => setReturns(returns + 1));
  return summary;
}
