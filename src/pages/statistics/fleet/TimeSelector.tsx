/*
 * Offers the tabs for day, month, year and custom range, and under them the switcher that fits the
 * chosen one; a year has none. The parent owns the type and the range: a tab press is turned from
 * an index into a type and reported, a switcher reports a first and last day, and both come back
 * as props. The titles must keep the order of periodTypes, since the index links them.
 */
import { StyleSheet, View } from 'react-native';
import { DayChangeView } from '@/components/pickers/DayChangeView';
import { SegmentTabs } from '@/components/tabs/SegmentTabs';
import { getScaleWidth } from '@/core/scale';
import { DayAreaChangeView } from '../periods/DayAreaChangeView';
import { MonthChangeView } from '../periods/MonthChangeView';
import type { DayRange } from '../periods/rangeRules';
import type { PeriodType } from './figures';
import { periodTypes } from './periods';

interface TimeSelectorProps {
  type: PeriodType;
  range: DayRange;
  /** Another number: the switcher of days begins anew. */
  presses: number;
  onTypeChange: (type: PeriodType) => void;
  /**
   * A single day arrives as both first and last.
   */
  onDateChange: (first: string, last: string) => void;
}

/** The period that a fleet's energy is shown for. */
export const TimeSelector = ({ type, range, presses, onTypeChange, onDateChange }: TimeSelectorProps) => (
  <View>
    <SegmentTabs
      titles={['日', '月', '年', '自定义']}
      selected={periodTypes.indexOf(type)}
      onSelect={(index) => onTypeChange(periodTypes[index])}
      style={styles.tabs}
    />
    {type === 'day' && <DayChangeView key={presses} onDateChanged={(day) => onDateChange(day, day)} />}
    {type === 'month' && (
      <View style={styles.switcher}>
        <MonthChangeView month={range[0].slice(0, 7)} onDateChanged={onDateChange} />
      </View>
    )}
    {type === 'custom' && (
      <View style={styles.switcher}>
        <DayAreaChangeView range={range} max1Month onDateChange={onDateChange} />
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  tabs: { marginHorizontal: getScaleWidth(14) },
  switcher: { marginTop: getScaleWidth(16) },
});
