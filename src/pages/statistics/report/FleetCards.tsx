/*
 * Lines up the cards of the fleet's report: energy, mileage, running time, speed and bad driving.
 * It loads nothing itself. Each card gets the same query, made from the period, and all but
 * RankingEnergy also get the request to load with, so a card is changed or moved without touching
 * the others.
 */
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
import { shades } from './chartOptions';
import { RankingCard } from './RankingCard';
import { RankingEnergy } from './RankingEnergy';
import { SpeedCard } from './SpeedCard';
import { TrendCard } from './TrendCard';

/**
 * These objects stand outside the component so that they stay the same from one drawing to the
 * next; written inline they would be new props each time.
 */
const energyTotal = { label: '总能耗：' };
const energyMean = { label: '百公里平均能耗：', ownLineLabel: '百公里能耗：', isMean: true };
const mileageTotal = { label: '总里程：' };

/** The fleet's report on a period; a page that draws itself anew leaves it alone. */
export const FleetCards = memo(function FleetCards(period: ReportPeriod) {
  // The period's fields are the props themselves, so memo compares them one by one, and a parent
  // may spread a new object with equal values without a redraw. The const assertion keeps type as
  // the literal 1 instead of a number.
  const query = { type: 1, ...period } as const;
  // A trend and its ranking share their shades: teal for mileage, orange for running time.
  // AdverseCard goes without isByName, so its rows are matched by order.
  return (
    <>
      <TrendCard
        title="能耗统计"
        query={query}
        request={reqFleetAnalysisEnergyDate}
        kind="line"
        shades={shades.blue}
        isEnergy
        figure={energyTotal}
        log="能耗统计"
      />
      <TrendCard
        title="百公里能耗统计"
        query={query}
        request={reqFleetAnalysis100Energy}
        shades={shades.violet}
        isEnergy
        figure={energyMean}
        log="百公里能耗统计"
      />
      <RankingEnergy query={query} />
      <TrendCard
        title="里程统计"
        query={query}
        request={reqFleetAnalysisMileage}
        shades={shades.teal}
        unit="km"
        figure={mileageTotal}
        log="里程统计"
      />
      <RankingCard
        title="里程排名"
        query={query}
        request={reqFleetAnalysisMileageSort}
        unit="km"
        shades={shades.teal}
        log="里程排行"
      />
      <TrendCard
        title="运营时长"
        query={query}
        request={reqFleetAnalysisRunTime}
        shades={shades.orange}
        unit="h"
        log="时长统计"
      />
      <RankingCard
        title="时长排名"
        query={query}
        request={reqFleetAnalysisRunTimeSort}
        unit="h"
        shades={shades.orange}
        isSilent
        log="时长排行"
      />
      <SpeedCard query={query} request={reqFleetAnalysisSpeed} log="速度" />
      <AdverseCard query={query} request={reqFleetAnalysisBehavior} />
    </>
  );
});
