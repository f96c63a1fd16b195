/*
 * Draws a ranking of vehicles as a chart in a titled card. useReport loads the rows, rankingOption
 * turns them into chart options, and ChartArea gets both along with the loading and empty states.
 */
import { useMemo } from 'react';
import type { AnalysisQuery, RankingRow } from '@/api/analysis';
import { ChartArea } from '@/components/charts/ChartArea';
import { getScaleWidth } from '@/core/scale';
import { rankingOption, type Shades } from './chartOptions';
import { ReportCard } from './ReportCard';
import { useReport, type ReportRequest } from './useReport';

interface RankingCardProps {
  title: string;
  query: AnalysisQuery;
  request: ReportRequest<RankingRow[]>;
  unit: string;
  shades: Shades;
  /** Stays blank while it loads or is empty. */
  isSilent?: boolean;
  log: string;
}

/** The fleet's vehicles in the order that the cloud gives. */
export function RankingCard({ title, query, request, unit, shades, isSilent, log }: RankingCardProps) {
  const { data, busy, logDrawn } = useReport(request, query, log);
  // Built anew only when an input changes; a caller that wrote shades inline would undo this.
  const option = useMemo(() => data && rankingOption(data, unit, shades), [data, unit, shades]);
  // While busy, rows still at hand are withheld from load, and the card doesn't count as empty
  // yet.
  return (
    <ReportCard title={title}>
      <ChartArea
        height={getScaleWidth(250)}
        load={busy ? undefined : data}
        option={option}
        isEmpty={!busy && !data?.length}
        isSilent={isSilent}
        onDrawn={logDrawn}
      />
    </ReportCard>
  );
}
