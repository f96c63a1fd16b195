import { memo } from 'react';
import {
  reqFleetAnalysis100Energy,
  reqFleetAnalysisBehavior,
  reqFleetAnalysisEnergyDate,
  reqFleetAnalysisMileage,
  reqFleetAnalysisMileageSort,
  reqFleetAnalysisRunTime,
  reqFleetAnalysisRunTimeSort,
  reqFleetAnalysisSpeed,
  type ReportPeriod,
} from '@/api/analysis';
import { AdverseCard } from './AdverseCard';
import type { Shades } from './chartOptions';
import { RankingCard } from './RankingCard';
import { RankingEnergy } from './RankingEnergy';
import { SpeedCard } from './SpeedCard';
import { TrendCard } from './TrendCard';

const blue: Shades = ['#2F70F3', '#D6E4FF'];
const violet: Shades = ['#7666FA', '#C9C2FF'];
const teal: Shades = ['#14B8A6', '#A7EBE1'];
const orange: Shades = ['#FF9D4E', '#FFD9B8'];
const flatTeal: Shades = ['#A7EBE1', '#14B8A6'];
const flatOrange: Shades = ['#FFD9B8', '#FF9D4E'];

const energyTotal = { label: '总能耗：' };
const energyMean = { label: '百公里平均能耗：', ownLineLabel: '百公里能耗：', isMean: true };
const mileageTotal = { label: '总里程：' };

/** The fleet's report on a period; a page that draws itself anew leaves it alone. */
export const FleetCards = memo(function FleetCards(period: ReportPeriod) {
  const query = { type: 1, ...period } as const;
  return (
    <>
      <TrendCard
        title="能耗统计"
        query={query}
        request={reqFleetAnalysisEnergyDate}
        kind="line"
        shades={blue}
        isEnergy
        figure={energyTotal}
        log="能耗统计"
      />
      <TrendCard
        title="百公里能耗统计"
        query={query}
        request={reqFleetAnalysis100Energy}
        shades={violet}
        isEnergy
        figure={energyMean}
        log="百公里能耗统计"
      />
      <RankingEnergy query={query} />
      <TrendCard
        title="里程统计"
        query={query}
        request={reqFleetAnalysisMileage}
        shades={teal}
        unit="km"
        figure={mileageTotal}
        log="里程统计"
      />
      <RankingCard
        title="里程排名"
        query={query}
        request={reqFleetAnalysisMileageSort}
        unit="km"
        shades={flatTeal}
        log="里程排行"
      />
      <TrendCard
        title="运营时长"
        query={query}
        request={reqFleetAnalysisRunTime}
        shades={orange}
        unit="h"
        log="时长统计"
      />
      <RankingCard
        title="时长排名"
        query={query}
        request={reqFleetAnalysisRunTimeSort}
        unit="h"
        shades={flatOrange}
        isSilent
        log="时长排行"
      />
      <SpeedCard query={query} request={reqFleetAnalysisSpeed} log="速度" />
      <AdverseCard query={query} request={reqFleetAnalysisBehavior} />
    </>
  );
});
