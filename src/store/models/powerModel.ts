import { createModel, merge } from '../createModel';

/** "open" while the traction battery is being preheated. */
type PreheatState = 'open' | 'close';

const initialState = { carPower: 'close' as PreheatState, mockCarPower: 'close' as PreheatState };
type State = typeof initialState;

export const powerModel = createModel({
  name: 'powerModel',
  state: initialState,
  reducers: {
    changeState: merge<State>,
    clearInfo: (state): State => ({ ...state, carPower: 'close' }),
  },
});
