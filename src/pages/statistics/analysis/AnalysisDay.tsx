import { memo, useEffect, useState } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useScrollSignal } from '@/components/charts/useScrollSignal';
import { DayModal } from '@/components/pickers/DayModal';
import { dayChoiceOf, recentDays } from '@/components/pickers/days';
import { useToday } from '@/core/useToday';
import { MoreTabs } from '../periods/MoreTabs';
import { daysIn } from '../periods/rangeRules';
import { AdverseCard } from '../report/AdverseCard';
import { sectionStyle } from '../report/section';
import { SpeedCard } from '../report/SpeedCard';
import { AnalysisEnergy } from './AnalysisEnergy';
import { AnalysisPanel } from './AnalysisPanel';
import { requestsFor, vehicleQuery, type VehicleReport } from './requests';

/** One vehicle's day, one of the last ninety. */
export function AnalysisDay({ visible, ...vehicle }: VehicleReport & { visible: boolean }) {
  const { bottom } = useSafeAreaInsets();
  const signal = useScrollSignal();
  useEffect(() => signal.look(), [signal, visible]);

  useToday();
  const { first, last } = recentDays();
  const days = daysIn(first, last).reverse();
  // A new object for each choice: the strip moves to its day, also when that was chosen before.
  const [choice, choose] = useState({ day: last });
  const { day } = choice;
  const [open, setOpen] = useState(false);
  return (
    <ScrollView
      {...signal.page}
      style={sectionStyle(visible)}
      contentContainerStyle={{ paddingBottom: bottom }}
    >
      <MoreTabs
        titles={days.map((value) => dayChoiceOf(value).label)}
        selected={days.indexOf(day)}
        onSelect={(index) => choose({ day: days[index] })}
        chosenBy={choice}
        onMore={() => setOpen(true)}
      />
      <DayCards key={vehicle.vin} {...vehicle} day={day} />
      <DayModal
        open={open}
        defaultValue={dayChoiceOf(day)}
        onClose={() => setOpen(false)}
        onSubmit={(chosen) => chosen && choose({ day: chosen.value })}
      />
    </ScrollView>
  );
}

const DayCards = memo(function DayCards({ vin, isDemo, day }: VehicleReport & { day: string }) {
  const query = vehicleQuery(vin, { reportType: 'day', startDate: day, endDate: day });
  const requests = requestsFor(isDemo);
  return (
    <>
      <AnalysisPanel query={query} request={requests.basics} />
      <SpeedCard query={query} request={requests.speeds} needsBands />
      <AdverseCard query={query} request={requests.behaviour} isByName />
      <AnalysisEnergy query={query} request={requests.energy} />
    </>
  );
});
