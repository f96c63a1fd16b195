import { useMemo, useState } from 'react';
import { reqFleetAnalysisEnergyHSort, reqFleetAnalysisEnergySort, type AnalysisQuery } from '@/api/analysis';
import { ChartArea } from '@/components/charts/ChartArea';
import { SegmentTabs } from '@/components/tabs/SegmentTabs';
import { useIsDueAgain, type Loss } from '@/core/reachability';
import { getScaleWidth } from '@/core/scale';
import { rankingOption, shades } from './chartOptions';
import { energyUnit, fuelList, fuelNames, type Fuel } from './fuels';
import { ReportCard } from './ReportCard';
import { useReport } from './useReport';

interface Choice {
  period: string;
  fuel: Fuel;
  presses: number;
  /** The electric ones could not be asked for. */
  loss?: Loss;
}

/**
 * The fleet's vehicles by energy. Each period begins with the electric ones, and goes on to those that run on hydrogen
 * where there are none.
 */
export function RankingEnergy({ query }: { query: AnalysisQuery }) {
  const period = `${query.startDate} ${query.endDate}`;
  const [choice, setChoice] = useState<Choice>();
  if (useIsDueAgain(choice?.loss)) setChoice(undefined);
  const { fuel, presses } = choice?.period === period ? choice : { fuel: 'electric' as const, presses: 0 };

  const isHydrogen = fuel === 'hydrogen';
  const { data, busy, failed, loss } = useReport(
    isHydrogen ? reqFleetAnalysisEnergyHSort : reqFleetAnalysisEnergySort,
    query,
    isHydrogen ? '能耗排名（燃电）' : '能耗排名',
    `${fuel} ${presses}`,
  );
  const isEmpty = !busy && (failed || !data?.length);
  if (isEmpty && !isHydrogen && !presses) setChoice({ period, fuel: 'hydrogen', presses, loss });

  const option = useMemo(() => data && rankingOption(data, energyUnit(fuel), shades.blue), [data, fuel]);
  return (
    <ReportCard
      title="能耗排名"
      right={
        <SegmentTabs
          small
          titles={fuelNames}
          selected={fuelList.indexOf(fuel)}
          onSelect={(index) => setChoice({ period, fuel: fuelList[index], presses: presses + 1 })}
        />
      }
    >
      <ChartArea
        height={getScaleWidth(250)}
        load={busy ? undefined : data}
        option={option}
        isEmpty={isEmpty}
      />
    </ReportCard>
  );
}
