import type { CloudPart } from '../context';
import { regionTree } from '../regions';
import { ok } from '../reply';

const region: CloudPart = (app) => {
  app.get('/app/app-foundation/v1.0/vehicle-station/region-tree', async () => ok(regionTree));
};
export default region;
