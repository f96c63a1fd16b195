import { httpClient } from '@/core/http';

export interface AnalysisQuery {
  /** 1 the user's fleet, 2 one vehicle. */
  type: 1 | 2;
  vin?: string;
  /** "YYYY-MM-DD" */
  startDate?: string;
  endDate?: string;
}

export interface AnalysisSeriesRow {
  label: string;
  value?: number;
}

const TIMEOUT_MS = 10000;

/** The mileage of each day. */
export const reqFleetAnalysisMileage = (query: AnalysisQuery) =>
  httpClient.get<AnalysisSeriesRow[] | null>(
    '/app/app-vehicle-managerV2/v1.0/behavior/analyze-driver-mileage',
    query,
    TIMEOUT_MS,
  );
