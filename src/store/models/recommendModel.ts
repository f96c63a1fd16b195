import { createModel, merge } from '../createModel';

export const recommendModel = createModel({
  name: 'recommendModel',
  /** While true, the discover tab doesn't swipe between its feeds. */
  state: { isTouching: false },
  reducers: { changeState: merge<{ isTouching: boolean }> },
  survives: 'all',
});
