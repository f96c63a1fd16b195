import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { TabRow } from '@/components/tabs/TabRow';
import { colors } from '@/core/colors';
import { getScaleWidth } from '@/core/scale';
import { DayAreaChangeView } from '../periods/DayAreaChangeView';
import { todayLess, type DayRange } from '../periods/rangeRules';

/** How many days each tab goes back. */
const presets = [0, 6, 29];

interface TimeSelectProps {
  range: DayRange;
  /** Also hears a press on the chosen tab. */
  onChangeDate: (first: string, last: string) => void;
}

/** Today, some days back, or a range of the user's own. */
export function TimeSelect({ range, onChangeDate }: TimeSelectProps) {
  const [tab, setTab] = useState(0);
  return (
    <View style={styles.block}>
      <TabRow
        titles={['今日', '近7天', '近30天', '自定义']}
        selected={tab}
        onSelect={(index) => {
          setTab(index);
          if (index < presets.length) onChangeDate(todayLess(presets[index], 'day'), todayLess(0, 'day'));
        }}
      />
      {tab === presets.length && (
        <DayAreaChangeView
          range={range}
          max1Month
          backgroundColor={colors.panel}
          onDateChange={onChangeDate}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { paddingBottom: getScaleWidth(8), backgroundColor: colors.white },
});
