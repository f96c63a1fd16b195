import { createModel, merge } from '../createModel';

export const DEFAULT_TEMP_MIN = 16;
export const DEFAULT_TEMP_MAX = 31;
/** The set temperature while none is known. */
export const DEFAULT_AIR_COUNT = 20;

export type AirRunModel = 'cold' | 'hot' | 'wind';

export interface AirStatus {
  airStatus: 'open' | 'close';
  /** A command of the air-conditioner screen is waiting for its result. */
  airLoading: boolean;
  /** Set temperature, ℃ */
  airCount: number;
  runModel: AirRunModel;
  /** Fan level, 1 to 8 */
  gear: number;
  /** Run time, minutes */
  time: number;
  /** Cabin temperature, ℃ */
  roomTemp?: number;
  cycleMode?: 'internal' | 'external';
  workMode?: string;
}

interface State {
  airStatus: AirStatus;
  mockAirStatus: AirStatus;
}

const initialAir: AirStatus = {
  airStatus: 'close',
  airLoading: false,
  airCount: DEFAULT_AIR_COUNT,
  runModel: 'wind',
  gear: 1,
  time: 10,
};

const initialState: State = {
  airStatus: initialAir,
  mockAirStatus: { ...initialAir, roomTemp: 22, gear: 5 },
};

export const airModel = createModel({
  name: 'airModel',
  state: initialState,
  reducers: {
    changeState: merge<State>,
    changeAirState: (state, fields: Partial<AirStatus>): State => ({
      ...state,
      airStatus: { ...state.airStatus, ...fields },
    }),
    changeMockAirState: (state, fields: Partial<AirStatus>): State => ({
      ...state,
      mockAirStatus: { ...state.mockAirStatus, ...fields },
    }),
    clearInfo: (state): State => ({ ...state, airStatus: initialAir }),
  },
});
