import { createModel } from '../createModel';

/** Cloud control codes of the battery screen. */
export const Charge_Config = {
  Status: 'low_battery_charge',
  Status_Auto: 'low_battery_charge_on',
  ChargeLimit: 'charging_soc_limit_set',
} as const;

export interface CarCharge {
  maxLimitSoc: number;
  chargeWarnFlag: boolean;
  /** "open" while the low-voltage battery is being topped up. */
  rechargeStatus?: 'open' | 'close';
  /** "open" when automatic top-up is on. */
  switchStatus?: 'open' | 'close';
  /** % of state of charge */
  chargeLimit?: number;
  /** Low-voltage battery, V and %; null for an implausible report. */
  batteryVoltage?: number | null;
  batteryStateCharge?: number | null;
}

interface State {
  carCharge: CarCharge;
  mockCarCharge: CarCharge;
}

const unknownCharge: CarCharge = { maxLimitSoc: 80, chargeWarnFlag: true };
const initialCharge: CarCharge = {
  ...unknownCharge,
  rechargeStatus: 'close',
  switchStatus: 'open',
  chargeLimit: 100,
};
const initialState: State = { carCharge: initialCharge, mockCarCharge: initialCharge };

/** Charging and the low-voltage battery. `changeState` changes the fields of `carCharge`. */
export const chargeModel = createModel({
  name: 'chargeModel',
  state: initialState,
  reducers: {
    changeState: (state, fields: Partial<CarCharge>): State => ({
      ...state,
      carCharge: { ...state.carCharge, ...fields },
    }),
    changeMockState: (state, fields: Partial<CarCharge>): State => ({
      ...state,
      mockCarCharge: { ...state.mockCarCharge, ...fields },
    }),
    clearInfo: (state): State => ({ ...state, carCharge: unknownCharge }),
  },
});
