import dayjs from 'dayjs';
import IconAlertTriangle from '@tabler/icons-react-native/IconAlertTriangle';
import { LinearGradient } from 'expo-linear-gradient';
import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { createBatteryPreheat } from '@/api/operateTask';
import { ClearModal } from '@/components/dialogs/ClearModal';
import { Text } from '@/components/Text';
import { useTicks } from '@/components/useTicks';
import { severalVehicles } from '@/components/vehicle/severalVehicles';
import { leaveScreen, type AppNavigation } from '@/core/navigation';
import { accepted } from '@/core/reply';
import { getScaleWidth } from '@/core/scale';
import { showToast } from '@/core/toast';
import { useAction } from '@/core/useAction';
import { useFreshPlace } from '@/services/geolocation';
import { locationModel } from '@/store/models/locationModel';
import { batteryPreheatListRefresh } from '../events';
import { PreheatPage } from '../reservations/PreheatPage';
import { FormCard, FormLine } from './FormCard';
import { PeriodModal, periodList } from './PeriodModal';
import { PreheatDayModal } from './PreheatDayModal';
import { PreheatTimeModal } from './PreheatTimeModal';
import { TemperatureCard } from './TemperatureCard';
import {
  getTimeToStart,
  isTooSoon,
  mayReserve,
  startToSend,
  TOO_SOON,
  withPeriod,
  withTime,
  type Period,
  type Start,
} from './times';

interface PreheatFormProps {
  navigation: AppNavigation;
  title: string;
  /** The line that tells and chooses the vehicles. */
  vehicles: ReactNode;
  /** Without one there is nothing to preheat. */
  chosen: { vin?: string; plateNumber?: string }[];
  batchType: 0 | 1;
  temperature: number;
  canSetTemperature: boolean;
  onTemperature: (temperature: number) => void;
  /** What is sent, where it isn't the temperature shown. */
  sentTemperature?: number;
  /** Before the form closes. */
  onReserved?: () => void;
  texts: { done: string; refused: string; failed: string };
}

/** Reserves a preheat, once or every day. */
export function PreheatForm({
  navigation,
  title,
  vehicles,
  chosen,
  batchType,
  temperature,
  canSetTemperature,
  onTemperature,
  sentTemperature = temperature,
  onReserved,
  texts,
}: PreheatFormProps) {
  const [start, setStart] = useState<Start>({ period: 'once', date: '', time: '' });
  const [sheet, setSheet] = useState<'period' | 'day' | 'time'>();
  const [isAsking, setAsking] = useState(false);
  const { busy, run } = useAction();
  // The time left goes on, and a start that comes too near can't be confirmed any more.
  useTicks(1000);
  useFreshPlace();

  const change = (next: Start) => {
    setStart(next);
    if (isTooSoon(next)) showToast(TOO_SOON);
  };
  const changeTime = (time: string) => {
    change(withTime(start, time));
    if (start.period === 'once' && !start.date) showToast('请选择开始日期');
  };

  const submit = () => {
    const vinList = chosen.flatMap(({ vin }) => vin || []);
    const isMissing = !start.date || !start.time;
    const fault =
      (!vinList.length && '请选择车辆') || (isMissing && '请选择预约时间') || (isTooSoon(start) && TOO_SOON);
    if (fault) return showToast(fault);
    const name = severalVehicles(chosen.map(({ vin = '', plateNumber }) => plateNumber || vin));
    void run(
      async (isHere) => {
        const reply = await createBatteryPreheat({
          cycle: start.period === 'once' ? -1 : 1440,
          startTime: startToSend(start),
          batchType,
          vinList,
          extendParam: { temp: sentTemperature },
          location: locationModel.getState().address,
        });
        accepted(reply, texts.refused);
        batteryPreheatListRefresh.emit();
        if (!isHere()) return;
        onReserved?.();
        showToast(texts.done);
        leaveScreen(navigation);
      },
      { change: `预约${name}的电池预热`, failed: texts.failed },
    );
  };

  const { period, date, time } = start;
  const close = () => setSheet(undefined);
  return (
    <PreheatPage
      navigation={navigation}
      title={title}
      button={{ text: '确认', onPress: () => setAsking(true), disabled: !mayReserve(start), loading: busy }}
    >
      <LinearGradient colors={['#FFF3E8', '#FFFAF5']} start={[0, 0]} end={[1, 0]} style={styles.notice}>
        <IconAlertTriangle size={getScaleWidth(16)} strokeWidth={1.8} color={ORANGE} />
        <Text style={styles.noticeText}>预约时间请设置 5 分钟后</Text>
      </LinearGradient>
      <ScrollView contentContainerStyle={styles.content}>
        <FormCard title="预约时间">
          {vehicles}
          <FormLine label="周期" value={labelOf(period)} onPress={() => setSheet('period')} />
          {period === 'once' && (
            <FormLine
              label="开始日期"
              value={date}
              placeholder="请选择日期"
              onPress={() => setSheet('day')}
            />
          )}
          <FormLine label="开始时间" value={time} placeholder="请选择时间" onPress={() => setSheet('time')} />
        </FormCard>
        <TemperatureCard temperature={temperature} canSet={canSetTemperature} onChange={onTemperature} />
        <FormCard title="车辆状态">
          <FormLine label="距加热开始时间" value={getTimeToStart(start)} />
          <FormLine label="加热状态" value="--" />
        </FormCard>
      </ScrollView>

      <PeriodModal
        open={sheet === 'period'}
        onClose={close}
        onChange={(chosen) => change(withPeriod(start, chosen))}
      />
      <PreheatDayModal
        open={sheet === 'day'}
        onClose={close}
        onSubmit={(chosen) => change({ ...start, date: chosen })}
      />
      <PreheatTimeModal
        open={sheet === 'time'}
        enableTimeLimit={period === 'once' && date === dayjs().format('YYYY-MM-DD')}
        onClose={close}
        onSubmit={changeTime}
      />
      <ClearModal
        visible={isAsking}
        title="提示"
        content="确认提交预约吗？"
        onClose={() => setAsking(false)}
        onConfirm={submit}
      />
    </PreheatPage>
  );
}

const labelOf = (period: Period) => periodList.find(({ value }) => value === period)?.label;

const ORANGE = '#FF8522';

const styles = StyleSheet.create({
  notice: {
    height: getScaleWidth(36),
    flexDirection: 'row',
    alignItems: 'center',
    gap: getScaleWidth(6),
    paddingHorizontal: getScaleWidth(14),
  },
  noticeText: { fontSize: getScaleWidth(13), color: ORANGE },
  content: { gap: getScaleWidth(12), padding: getScaleWidth(14) },
});
