import type {
  AnalysisQuery,
  AnalysisSeriesRow,
  BehaviourCountRow,
  EnergyComparisonRow,
  SpeedDistribution,
  VehicleAnalysisBasic,
} from '@/api/analysis';
import type { ApiResponse } from '@/core/http';
import { analysisModel } from '@/store/models/analysisModel';
import { daysIn } from '../periods/rangeRules';

const answer = async <T>(data: T): Promise<ApiResponse<T>> => ({ code: 200, msg: '', data });

const between = (low: number, high: number) => low + Math.random() * (high - low);
const whole = (low: number, high: number) => between(low, high).toFixed();

/** A record for now, and another one for the next time. */
function demoPanel({ reportType }: AnalysisQuery) {
  const { mockPanelDayData, mockPanelWeekData } = analysisModel.getState();
  if (reportType === 'day') {
    analysisModel.reloadDayData();
    return answer<VehicleAnalysisBasic>(mockPanelDayData);
  }
  analysisModel.reloadWeekData();
  return answer<VehicleAnalysisBasic>(mockPanelWeekData);
}

const demoDays =
  (low: number, high: number) =>
  ({ startDate = '', endDate = '' }: AnalysisQuery) =>
    answer(
      daysIn(startDate, endDate).map((day): AnalysisSeriesRow => ({
        label: day.slice(5),
        value: Math.round(between(low, high)),
      })),
    );

const demoSpeeds = () =>
  answer<SpeedDistribution>({
    speeds: [
      { label: '0-20', value: between(0, 60) },
      { label: '20-40', value: between(0, 200) },
      { label: '40-60', value: between(0, 680) },
      { label: '60-89', value: between(0, 660) },
    ],
    avgSpeed: between(56, 76).toFixed(1),
    maxSpeed: between(85, 90).toFixed(1),
  });

const demoBehaviour = ({ reportType }: AnalysisQuery) =>
  answer<BehaviourCountRow[]>(
    reportType === 'day'
      ? [
          { label: '急加速', value: 1 },
          { label: '急减速', value: 3 },
          { label: '超速', value: 0 },
        ]
      : [
          { label: '急加速', value: whole(1, 7) },
          { label: '急减速', value: whole(3, 9) },
          { label: '超速', value: whole(0, 7) },
        ],
  );

const demoEnergy = ({ reportType }: AnalysisQuery) =>
  answer<EnergyComparisonRow[]>([
    { label: '当前行程能耗', value: whole(1, 4) },
    { label: '历史平均能耗', value: reportType === 'day' ? whole(20, 35) : whole(35, 140) },
  ]);

/** What the demo vehicle's report shows: drawn by chance, and never asked of the cloud. */
export const demoRequests = {
  basics: demoPanel,
  mileage: demoDays(50, 300),
  runTime: demoDays(4, 20),
  energyFor100Km: demoDays(10, 40),
  speeds: demoSpeeds,
  behaviour: demoBehaviour,
  energy: demoEnergy,
};
