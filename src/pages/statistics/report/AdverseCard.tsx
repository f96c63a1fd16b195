/*
 * Shows the counts of three kinds of bad driving side by side. useReport loads the rows for the
 * query, each fixed label is matched to a row, and figureText turns its value into text.
 */
import type { AnalysisQuery, BehaviourCountRow } from '@/api/analysis';
import { figureText } from './Figure';
import { FigureGrid } from './FigureGrid';
import { ReportCard } from './ReportCard';
import { useReport, type ReportRequest } from './useReport';

const behaviours = ['急加速', '急减速', '超速'];

interface AdverseCardProps {
  query: AnalysisQuery;
  request: ReportRequest<BehaviourCountRow[]>;
  /** A fleet's rows are known by their order, a vehicle's by their names. */
  isByName?: boolean;
}

export function AdverseCard({ query, request, isByName = false }: AdverseCardProps) {
  const { data, isUnknown, isFormer } = useReport(request, query);
  const figures = behaviours.map((label, place) => {
    // By order, a row's own label is ignored, so behaviours must keep the order of the reply. A
    // row not found reads "0" unless the report is unknown.
    const row = isByName ? data?.find((found) => found.label === label) : data?.[place];
    return { label, value: figureText(row?.value, isUnknown) };
  });
  return (
    <ReportCard title="不良驾驶行为">
      <FigureGrid figures={figures} isFormer={isFormer} />
    </ReportCard>
  );
}
