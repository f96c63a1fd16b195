/*
 * Feeds the shared report view with a fleet's summary. There is no vehicle to choose, so the start
 * goes directly to `stages.begin`, and the request needs no argument.
 */
import { useMemo } from 'react';
import { reqSummaryManager } from '@/api/yearReport';
import type { ScreenProps } from '@/core/navigation';
import { useModel } from '@/store/createModel';
import { mineModel } from '@/store/models/mineModel';
import { Report } from './Report';
import { buildReportPages } from './rules/teamPages';
import { useStages } from './stages/useStages';
import { useSummary } from './stages/useSummary';

/** A fleet's year, for whoever manages it. */
export default function TeamReport({ navigation }: ScreenProps<'TeamReport'>) {
  const stages = useStages();
  const summary = useSummary(stages.stage, reqSummaryManager);
  const appIdentity = useModel(mineModel, ({ userInfo }) => userInfo.appIdentity);
  // The identity is part of the key because the pages depend on it as well as on the summary; a
  // change of either builds them anew.
  const pages = useMemo(() => buildReportPages(summary, appIdentity), [summary, appIdentity]);
  return (
    <Report
      isFleet
      navigation={navigation}
      stages={stages}
      summary={summary}
      pages={pages}
      onStart={stages.begin}
    />
  );
}
