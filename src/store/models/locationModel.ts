import type { PhoneLocation } from '@/platform/location/types';
import { createModel, merge } from '../createModel';

/** A failure adds its `errorCode` to the last good position. */
const initial: PhoneLocation = {};

export const locationModel = createModel({
  name: 'locationModel',
  state: initial,
  reducers: { changeState: merge<PhoneLocation> },
  // Where the phone is doesn't depend on who is signed in, and the lists of stations need it for visitors too.
  survives: 'all',
});
