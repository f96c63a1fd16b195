import { createModel, merge } from '../createModel';

export interface TirePress {
  /** Pressures in bar, one per tyre. */
  data: number[];
  min: number;
  max: number;
  /** Axle layout: 0 4x2, 1 6x2, 2 6x4, 3 8x2, 4 8x4, 5 8x8; 9 nothing received yet. */
  type: number;
  time: string;
}

const unknownPress: TirePress = { data: [], min: 0, max: 0, type: 9, time: '--' };
const initialState = {
  tirePress: unknownPress,
  mockTirePress: {
    ...unknownPress,
    data: [3.21, 2.69, 3.02, 4.2, 3.5, 3.26, 4.27, 2.88, 3.09, 4.1],
    type: 2,
  },
};
type State = typeof initialState;

export const tirePressModel = createModel({
  name: 'tirePressModel',
  state: initialState,
  reducers: {
    changeState: merge<State>,
    clearInfo: (state): State => ({ ...state, tirePress: unknownPress }),
  },
});
