/*
 * Holds the fixed data of the models that trucks are made from. The fields shared with a truck
 * take their types from it, so the two cannot drift apart. A truck's plan is worked out from kind,
 * fuel, range and capacity: range limits how far a round goes, and capacity / range is the basis
 * of its consumption, about 1.32 kWh a kilometre for 342 kWh and 260 km.
 */
import type { Truck, TruckKind } from './types';

/** The truck models of the sample company. */
export interface TruckModel extends Pick<
  Truck,
  'modelName' | 'modelVersion' | 'specification' | 'axleLayout' | 'fuel' | 'tempAble'
> {
  /**
   * Only 'wash' changes the plan: such a truck gets the cleaning speeds and the sweepers' road.
   */
  kind: TruckKind;
  /**
   * Goes with the axle layout: 6 for a 4x2, 10 for a 6x4 and 12 for an 8x4 in the list below.
   */
  tyres: number;
  /** km with a full charge or tank */
  range: number;
  /** kWh in a full battery, or kg in a full tank */
  capacity: number;
  /** Below the picture root. */
  image: string;
}

/**
 * The axle layout is an index into the top views of the live data: 0 is a 4x2, 2 a 6x4, 4 an 8x4,
 * as the model names say. An electric model's capacity repeats the kWh in its battery text, so
 * change both together; a hydrogen model's is the kg in its tank, which that text does not
 * mention.
 */
export const truckModels: TruckModel[] = [
  {
    kind: 'tractor',
    fuel: 'electric',
    modelName: '纯电牵引（6x4）',
    modelVersion: '标载版',
    specification: {
      battery: '磷酸铁锂电池 342kWh',
      curbWeight: 9600,
      towing: 38870,
      wheelbase: '4000+1350',
      tyre: '12R22.5',
    },
    axleLayout: 2,
    tempAble: 1,
    tyres: 10,
    range: 260,
    capacity: 342,
    image: 'vehicles/tractor-electric.png',
  },
  {
    kind: 'unload',
    fuel: 'electric',
    modelName: '纯电自卸（8x4）',
    modelVersion: '城建版',
    specification: {
      battery: '磷酸铁锂电池 350kWh',
      curbWeight: 15500,
      towing: 0,
      wheelbase: '1950+3400+1400',
      tyre: '12.00R20',
    },
    axleLayout: 4,
    tempAble: 0,
    tyres: 12,
    range: 230,
    capacity: 350,
    image: 'vehicles/dump-truck.png',
  },
  {
    kind: 'tractor',
    fuel: 'hydrogen',
    modelName: '氢燃料牵引（6x4）',
    modelVersion: '长途版',
    specification: {
      battery: '燃料电池 200kW，磷酸铁锂电池 105kWh',
      curbWeight: 10350,
      towing: 38520,
      wheelbase: '3900+1350',
      tyre: '12R22.5',
    },
    axleLayout: 2,
    tempAble: -1,
    tyres: 10,
    range: 480,
    capacity: 32,
    image: 'vehicles/tractor-hydrogen.png',
  },
  {
    kind: 'load',
    fuel: 'electric',
    modelName: '纯电载货（4x2）',
    modelVersion: '冷链版',
    specification: {
      battery: '磷酸铁锂电池 282kWh',
      curbWeight: 8150,
      towing: 0,
      wheelbase: '5300',
      tyre: '275/80R22.5',
    },
    axleLayout: 0,
    tempAble: 1,
    tyres: 6,
    range: 300,
    capacity: 282,
    image: 'vehicles/cargo-truck.png',
  },
  {
    kind: 'wash',
    fuel: 'hydrogen',
    modelName: '氢燃料洗扫（4x2）',
    modelVersion: '市政版',
    specification: {
      battery: '燃料电池 110kW，磷酸铁锂电池 86kWh',
      curbWeight: 11800,
      towing: 0,
      wheelbase: '4700',
      tyre: '275/80R22.5',
    },
    axleLayout: 0,
    tempAble: -1,
    tyres: 6,
    range: 350,
    capacity: 32,
    image: 'vehicles/sanitation-truck.png',
  },
  {
    kind: 'special',
    fuel: 'electric',
    modelName: '纯电搅拌（8x4）',
    modelVersion: '工程版',
    specification: {
      battery: '磷酸铁锂电池 350kWh',
      curbWeight: 14900,
      towing: 0,
      wheelbase: '1850+3200+1350',
      tyre: '12R22.5',
    },
    axleLayout: 4,
    tempAble: 0,
    tyres: 12,
    range: 220,
    capacity: 350,
    image: 'vehicles/mixer-truck.png',
  },
];
