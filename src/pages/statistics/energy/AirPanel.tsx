import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getEnergyStatisticsAir } from '@/api/energy';
import { ChartArea } from '@/components/charts/ChartArea';
import { Choices } from './Choices';
import { colors } from '@/core/colors';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { useAnswer } from '@/core/useAnswer';
import { DayAreaChangeView } from '../periods/DayAreaChangeView';
import { monthBefore, todayLess, type DayRange } from '../periods/rangeRules';
import { Card } from './Card';
import { airOption } from './energyOptions';
import { hasFigures } from './energyRules';

const ranges: (() => DayRange)[] = [
  () => [todayLess(7, 'day'), todayLess(0, 'day')],
  () => [monthBefore(todayLess(1, 'day')), todayLess(0, 'day')],
  () => [monthBefore(todayLess(1, 'day')), todayLess(1, 'day')],
];
const CUSTOM = 2;

interface AirPanelProps {
  vin: string;
  /** How often a truck was chosen: also the same one loads again. */
  choices: number;
  width: number;
}

/** How much a truck was driven with its air conditioner on. */
export function AirPanel({ vin, choices, width }: AirPanelProps) {
  const [metric, setMetric] = useState<0 | 1>(0);
  const [choice, setChoice] = useState(0);
  const [range, setRange] = useState(ranges[0]);
  /** A press on what is chosen already loads it again. */
  const [presses, setPresses] = useState(0);
  const press = () => setPresses(presses + 1);

  const { data, failed, busy } = useAnswer(
    async () => {
      if (!hasFigures(vin)) return [];
      const query = { vin, type: metric, start: range[0], end: range[1] };
      return accepted(await getEnergyStatisticsAir(query), '暂无数据');
    },
    [vin, choices, metric, ...range, presses].join(' '),
    { atReturn: 'app' },
  );
  const option = useMemo(() => data && airOption(data, metric), [data, metric]);

  return (
    <Card title="空调使用">
      <Choices
        label="选择指标"
        texts={['时长', '里程']}
        chosen={metric}
        onChoose={(index) => {
          setMetric(index ? 1 : 0);
          press();
        }}
      />
      <Choices
        label="日期范围"
        texts={['近7天', '近30天', '自定义']}
        chosen={choice}
        onChoose={(index) => {
          setChoice(index);
          setRange(ranges[index]);
          press();
        }}
      />
      {choice === CUSTOM && (
        <View style={styles.range}>
          <DayAreaChangeView
            range={range}
            notIncludingToday
            backgroundColor={colors.panel}
            onDateChange={(first, last) => {
              setRange([first, last]);
              press();
            }}
          />
        </View>
      )}
      <ChartArea
        width={width}
        height={getScaleWidth(240)}
        load={busy ? undefined : data}
        option={option}
        isEmpty={!busy && (failed || !data?.length)}
        isUngated
      />
    </Card>
  );
}

const styles = StyleSheet.create({ range: { marginBottom: getScaleWidth(8) } });
