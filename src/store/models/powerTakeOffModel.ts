import { createModel, merge } from '../createModel';

interface State {
  /** Whether the power take-off is tied to the hand brake. */
  handBrkAssociationSts: 'connected' | 'not_connected';
  /** "parking_powered" while parked, "working_powered" while driving, else off. */
  ptoPwrSts: 'parking_powered' | 'working_powered' | 'unpowered' | '';
  /** Actual speed, rpm, as four digits; empty until the vehicle has told it. */
  ptoActSpd: string;
}

const initialState: State = {
  handBrkAssociationSts: 'connected',
  ptoPwrSts: 'parking_powered',
  ptoActSpd: '1000',
};

/** A vehicle that has told nothing yet: whoever stands beside its crane must not read that it rests, or turns. */
const unheard: State = { ...initialState, ptoPwrSts: '', ptoActSpd: '' };

export const powerTakeOffModel = createModel({
  name: 'powerTakeOffModel',
  state: initialState,
  reducers: {
    changeState: merge<State>,
    clearInfo: () => unheard,
  },
});

/** A speed as the model keeps it. */
export const fourDigits = (speed: unknown = 1000) => String(speed).padStart(4, '0').slice(0, 4);
