import { memo, useEffect, useState } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useScrollSignal } from '@/components/charts/useScrollSignal';
import { getScaleWidth } from '@/core/scale';
import { PeriodButton } from '../periods/PeriodButton';
import { todayLess, type DayRange } from '../periods/rangeRules';
import { AdverseCard } from '../report/AdverseCard';
import { shades } from '../report/chartOptions';
import { sectionStyle } from '../report/section';
import { SpeedCard } from '../report/SpeedCard';
import { TrendCard } from '../report/TrendCard';
import { AnalysisEnergy } from './AnalysisEnergy';
import { AnalysisPanel } from './AnalysisPanel';
import { requestsFor, vehicleQuery, type VehicleReport } from './requests';

/** Up to seven days of one vehicle. Its cards load when it is first seen. */
export function AnalysisWeek({ visible, ...vehicle }: VehicleReport & { visible: boolean }) {
  const { bottom } = useSafeAreaInsets();
  const signal = useScrollSignal();
  useEffect(() => signal.look(), [signal, visible]);

  const [period, setPeriod] = useState<DayRange>(() => [todayLess(6, 'day'), todayLess(0, 'day')]);
  const [wasShown, setShown] = useState(visible);
  if (visible && !wasShown) setShown(true);
  return (
    <ScrollView
      {...signal.page}
      style={sectionStyle(visible)}
      contentContainerStyle={{ paddingBottom: bottom }}
    >
      <PeriodButton period={period} onChange={setPeriod} />
      {wasShown && <WeekCards key={vehicle.vin} {...vehicle} startDate={period[0]} endDate={period[1]} />}
    </ScrollView>
  );
}

type WeekCardsProps = VehicleReport & { startDate: string; endDate: string };

const WeekCards = memo(function WeekCards({ vin, isDemo, ...days }: WeekCardsProps) {
  const query = vehicleQuery(vin, { reportType: 'week', ...days });
  const requests = requestsFor(isDemo);
  return (
    <>
      <AnalysisPanel query={query} request={requests.basics} />
      <TrendCard
        title="行驶里程"
        query={query}
        request={requests.mileage}
        unit="km"
        shades={shades.teal}
        isRoomy
      />
      <TrendCard
        title="行驶时长"
        query={query}
        request={requests.runTime}
        unit="h"
        shades={shades.orange}
        isRoomy
      />
      <TrendCard
        title="平均能耗"
        query={query}
        request={requests.energyFor100Km}
        isEnergy
        shades={shades.violet}
        height={getScaleWidth(191.35)}
        isRoomy
      />
      <AnalysisEnergy query={query} request={requests.energy} />
      <SpeedCard query={query} request={requests.speeds} needsBands />
      <AdverseCard query={query} request={requests.behaviour} isByName />
    </>
  );
});
