import { useState } from 'react';
import { View } from 'react-native';
import { PeriodButton } from '../periods/PeriodButton';
import { todayLess, type DayRange } from '../periods/rangeRules';
import { FleetCards } from './FleetCards';
import { sectionStyle } from './section';

/** The fleet's report on up to seven days; hidden it keeps its cards. */
export function StatisticWeek({ visible }: { visible: boolean }) {
  const [period, setPeriod] = useState<DayRange>(() => [todayLess(6, 'day'), todayLess(0, 'day')]);
  return (
    <View style={sectionStyle(visible)}>
      <PeriodButton period={period} onChange={setPeriod} />
      <FleetCards reportType="week" startDate={period[0]} endDate={period[1]} />
    </View>
  );
}
