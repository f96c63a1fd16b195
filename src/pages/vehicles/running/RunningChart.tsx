import { useMemo } from 'react';
import { reqFleetAnalysisMileage } from '@/api/analysis';
import { ChartArea } from '@/components/charts/ChartArea';
import { getScaleWidth } from '@/core/scale';
import { useAnswer } from '@/core/useAnswer';
import { wait } from '@/core/wait';
import { vehicleModel } from '@/store/models/vehicleModel';
import { runningOption, samplePoints, type RunningPoint } from './runningOption';

/** The page slides in first. */
const LOAD_AFTER_MS = 300;

async function loadPoints(startDate?: string): Promise<RunningPoint[]> {
  await wait(LOAD_AFTER_MS);
  const { data } = await reqFleetAnalysisMileage({ type: 2, ...(startDate ? { startDate } : {}) });
  if (!vehicleModel.getState().mock) return samplePoints(startDate);
  return data.map(({ label, value }) => ({ label, value: value?.toFixed() }));
}

/** Mileage and charge of six days. */
export function RunningChart({ startDate }: { startDate?: string }) {
  const { data, failed, busy } = useAnswer(() => loadPoints(startDate), startDate ?? '');
  const option = useMemo(() => data && runningOption(data), [data]);
  return (
    <ChartArea
      height={getScaleWidth(250)}
      load={busy ? undefined : data}
      option={option}
      isEmpty={!busy && (failed || !data?.length)}
    />
  );
}
