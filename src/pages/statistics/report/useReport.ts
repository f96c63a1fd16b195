import { useRef } from 'react';
import type { AnalysisQuery } from '@/api/analysis';
import type { ApiResponse } from '@/core/http';
import { logDebug } from '@/core/log';
import { accepted } from '@/core/reply';
import { useAnswer } from '@/core/useAnswer';

export type ReportRequest<T> = (query: AnalysisQuery) => Promise<ApiResponse<T>>;

const FAILED = '暂无数据';

/**
 * A card's figures: anew for each period and vehicle, and for each further `choice`. `log` names the card in the debug
 * log.
 */
export function useReport<T>(request: ReportRequest<T>, query: AnalysisQuery, log?: string, choice = '') {
  const arrived = useRef(0);
  const chosenBy = JSON.stringify(query) + choice;
  const answer = useAnswer(
    async () => {
      const asked = Date.now();
      const reply = await request(query);
      arrived.current = Date.now();
      if (log) logDebug(`${log}：`, arrived.current - asked, reply);
      return accepted(reply, FAILED);
    },
    chosenBy,
    { atReturn: 'app' },
  );
  const { to, data, failed, busy } = answer;
  const logDrawn = () => {
    if (log) logDebug(`${log}绘制：`, Date.now() - arrived.current);
  };
  return {
    ...answer,
    /** Neither an answer nor what an earlier one has brought. */
    isUnknown: !data && (failed || busy),
    /** The figures belong to the choice before. */
    isFormer: !!data && to !== chosenBy,
    logDrawn,
  };
}
