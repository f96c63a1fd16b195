import { activityModel } from './models/activityModel';
import { airModel } from './models/airModel';
import { analysisModel } from './models/analysisModel';
import { bleCalibModel } from './models/bleCalibModel';
import { bleCommModel } from './models/bleCommModel';
import { bleKeyModel } from './models/bleKeyModel';
import { buyCarModel } from './models/buyCarModel';
import { chargeModel } from './models/chargeModel';
import { digitalKeyModel } from './models/digitalKeyModel';
import { doorModel } from './models/doorModel';
import { fleetModel } from './models/fleetModel';
import { locationModel } from './models/locationModel';
import { loginTipModel } from './models/loginTipModel';
import { mineModel } from './models/mineModel';
import { pointsModel } from './models/pointsModel';
import { powerModel } from './models/powerModel';
import { powerTakeOffModel } from './models/powerTakeOffModel';
import { recommendModel } from './models/recommendModel';
import { resourceModel } from './models/resourceModel';
import { tirePressModel } from './models/tirePressModel';
import { uiModel } from './models/uiModel';
import { vehicleModel } from './models/vehicleModel';

/** Every model of the app: screens import the one they need, only a snapshot and a sign-out take them all. */
export const models = {
  mineModel,
  recommendModel,
  vehicleModel,
  tirePressModel,
  doorModel,
  chargeModel,
  airModel,
  powerModel,
  powerTakeOffModel,
  buyCarModel,
  fleetModel,
  analysisModel,
  locationModel,
  loginTipModel,
  resourceModel,
  pointsModel,
  activityModel,
  digitalKeyModel,
  bleCalibModel,
  bleCommModel,
  bleKeyModel,
  uiModel,
};

type Models = typeof models;
type Snapshot = { [Name in keyof Models]: ReturnType<Models[Name]['getState']> };

export const store = {
  getState: () =>
    Object.fromEntries(Object.entries(models).map(([name, model]) => [name, model.getState()])) as Snapshot,
  /** Empties what every model holds of the user who was signed in. */
  resetUser: () => Object.values(models).forEach((model) => model.resetUser()),
};
