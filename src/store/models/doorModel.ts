import { createModel, merge } from '../createModel';

/** "open" means unlocked, "close" locked. */
export type DoorState = 'open' | 'close';

const initialState = { carDoor: 'close' as DoorState, mockCarDoor: 'close' as DoorState };
type State = typeof initialState;

export const doorModel = createModel({
  name: 'doorModel',
  state: initialState,
  reducers: {
    changeState: merge<State>,
    clearInfo: (state): State => ({ ...state, carDoor: 'close' }),
  },
});
