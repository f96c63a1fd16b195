import { activityModel } from '@/store/models/activityModel';

/**
 * Loads a list of the model, which keeps the former one when none comes. Without a former one that is a failure: an
 * empty list that is still the same has not been answered.
 */
export async function answered<T>(name: 'activitys' | 'vehicleTypeTree', load: () => Promise<T[]>) {
  const before: unknown = activityModel.getState()[name];
  const list = await load();
  if (!list.length && list === before) throw new Error(`no ${name}`);
  return list;
}
