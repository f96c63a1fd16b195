/*
 * Gathers the route sets of this folder into one array, so that whoever builds the server can run
 * them all alike. A `CloudPart` such as `guides` or `mall` is a function of `app` and `cloud` that
 * registers its routes when it is called; importing it alone registers nothing. Some parts also
 * hook into shared state as they run, as `mall` does with `cloud.onReset` and `ledger.past`.
 */
import type { CloudPart } from '../context';
import activity from './activity';
import address from './address';
import afterSales from './afterSales';
import agreements from './agreements';
import analysis from './analysis';
import analytics from './analytics';
import appVersion from './appVersion';
import assistant from './assistant';
import buyCar from './buyCar';
import charge from './charge';
import chargeRecords from './chargeRecords';
import content from './content';
import currentVehicle from './currentVehicle';
import deliveryAddress from './deliveryAddress';
import energy from './energy';
import fleet from './fleet';
import fleetMembers from './fleetMembers';
import guides from './guides';
import locus from './locus';
import maintenance from './maintenance';
import mall from './mall';
import message from './message';
import operateLog from './operateLog';
import operateTask from './operateTask';
import ota from './ota';
import outlets from './outlets';
import points from './points';
import realName from './realName';
import region from './region';
import signIn from './signIn';
import storage from './storage';
import testDrive from './testDrive';
import user from './user';
import vehicle from './vehicle';
import vehicleBinding from './vehicleBinding';
import vehicleInfo from './vehicleInfo';
import vehicleTypes from './vehicleTypes';
import yearReport from './yearReport';

/** One file a subject, as in `src/api`. */
const parts: CloudPart[] = [
  activity,
  address,
  afterSales,
  agreements,
  analysis,
  analytics,
  appVersion,
  assistant,
  buyCar,
  charge,
  chargeRecords,
  content,
  currentVehicle,
  deliveryAddress,
  energy,
  fleet,
  fleetMembers,
  guides,
  locus,
  maintenance,
  mall,
  message,
  operateLog,
  operateTask,
  ota,
  outlets,
  points,
  realName,
  region,
  signIn,
  storage,
  testDrive,
  user,
  vehicle,
  vehicleBinding,
  vehicleInfo,
  vehicleTypes,
  yearReport,
];
/**
 * A new subject needs both its import and its entry in `parts`: with the import alone, its routes
 * are not in what is exported here.
 */
export default parts;
