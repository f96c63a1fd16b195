import {
  reqFleetAnalysis100Energy,
  reqFleetAnalysisBehavior,
  reqFleetAnalysisEnergy,
  reqFleetAnalysisMileage,
  reqFleetAnalysisRunTime,
  reqFleetAnalysisSpeed,
  reqVehicleAnalysisBasic,
  type AnalysisQuery,
} from '@/api/analysis';
import { demoRequests } from './demoRequests';

const cloudRequests = {
  basics: reqVehicleAnalysisBasic,
  mileage: reqFleetAnalysisMileage,
  runTime: reqFleetAnalysisRunTime,
  energyFor100Km: reqFleetAnalysis100Energy,
  speeds: reqFleetAnalysisSpeed,
  behaviour: reqFleetAnalysisBehavior,
  energy: reqFleetAnalysisEnergy,
};

export const requestsFor = (isDemo: boolean) => (isDemo ? demoRequests : cloudRequests);

/** What every card of one vehicle's report is given. */
export interface VehicleReport {
  vin?: string;
  isDemo: boolean;
}

export const vehicleQuery = (vin: string | undefined, period: Omit<AnalysisQuery, 'type' | 'vin'>) =>
  ({ type: 2, ...(vin ? { vin } : {}), ...period }) as const;
