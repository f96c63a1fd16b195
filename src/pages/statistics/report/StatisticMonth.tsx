import { useState } from 'react';
import { View } from 'react-native';
import { MonthModal } from '../periods/MonthModal';
import { getEndDate, getStartDate, monthsOfYear } from '../periods/months';
import { MoreTabs } from '../periods/MoreTabs';
import { FleetCards } from './FleetCards';
import { sectionStyle } from './section';

/** The fleet's report on a month of this year. Its cards load when it is first seen. */
export function StatisticMonth({ visible }: { visible: boolean }) {
  const months = monthsOfYear();
  const [month, setMonth] = useState(months[0]);
  const [open, setOpen] = useState(false);
  const [wasShown, setShown] = useState(visible);
  if (visible && !wasShown) setShown(true);
  return (
    <View style={sectionStyle(visible)}>
      <MoreTabs
        titles={months}
        selected={months.indexOf(month)}
        onSelect={(index) => setMonth(months[index])}
        onMore={() => setOpen(true)}
      />
      {wasShown && (
        <FleetCards reportType="month" startDate={getStartDate(month)} endDate={getEndDate(month)} />
      )}
      <MonthModal open={open} defaultValue={month} onClose={() => setOpen(false)} onSubmit={setMonth} />
    </View>
  );
}
