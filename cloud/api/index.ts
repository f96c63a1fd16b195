import type { CloudPart } from '../context';
import activity from './activity';
import address from './address';
import agreements from './agreements';
import analysis from './analysis';
import analytics from './analytics';
import appVersion from './appVersion';
import charge from './charge';
import chargeRecords from './chargeRecords';
import currentVehicle from './currentVehicle';
import deliveryAddress from './deliveryAddress';
import energy from './energy';
import fleet from './fleet';
import fleetMembers from './fleetMembers';
import locus from './locus';
import message from './message';
import operateLog from './operateLog';
import operateTask from './operateTask';
import ota from './ota';
import points from './points';
import realName from './realName';
import region from './region';
import signIn from './signIn';
import storage from './storage';
import user from './user';
import vehicle from './vehicle';
import vehicleBinding from './vehicleBinding';
import vehicleInfo from './vehicleInfo';
import vehicleTypes from './vehicleTypes';

/** One file a subject, as in `src/api`. */
const parts: CloudPart[] = [
  activity,
  address,
  agreements,
  analysis,
  analytics,
  appVersion,
  charge,
  chargeRecords,
  currentVehicle,
  deliveryAddress,
  energy,
  fleet,
  fleetMembers,
  locus,
  message,
  operateLog,
  operateTask,
  ota,
  points,
  realName,
  region,
  signIn,
  storage,
  user,
  vehicle,
  vehicleBinding,
  vehicleInfo,
  vehicleTypes,
];
export default parts;
