import { httpClient } from '@/core/http';
import { list, number, or, read, record, text, type Read } from '@/core/read';

export interface AnalysisQuery {
  /** 1 the user's fleet, 2 one vehicle. */
  type: 1 | 2;
  vin?: string;
  /** "YYYY-MM-DD" */
  startDate?: string;
  endDate?: string;
}

const seriesRow = record({ label: or(text, ''), value: number });
export type AnalysisSeriesRow = Read<typeof seriesRow>;

const TIMEOUT_MS = 10000;

/** The mileage of each day. */
export const reqFleetAnalysisMileage = (query: AnalysisQuery) =>
  read(
    httpClient.get('/app/app-vehicle-managerV2/v1.0/behavior/analyze-driver-mileage', query, TIMEOUT_MS),
    list(seriesRow),
  );
