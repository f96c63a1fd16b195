import { settings } from '@/platform/settings';
import { createModel, merge } from '../createModel';

export const buyCarModel = createModel({
  name: 'buyCarModel',
  /** The number behind "热线电话" on the vehicle-type pages. */
  state: { hotPhone: settings.salesHotline },
  reducers: { changeState: merge<{ hotPhone: string }> },
  survives: 'all',
});
