import type { AnalysisSeriesRow } from '@/api/analysis';
import type { CloudPart } from '../context';
import { ok } from '../reply';

const analysis: CloudPart = (app, cloud) => {
  app.get('/app/app-vehicle-managerV2/v1.0/behavior/analyze-driver-mileage', async (request) => {
    cloud.requireAccount(request);
    // The app names no vehicle yet, and without one there are no figures.
    return ok<AnalysisSeriesRow[]>([]);
  });
};
export default analysis;
