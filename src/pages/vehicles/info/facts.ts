import type { VehicleInfoRecord } from '@/api/vehicleInfo';

type Info = Partial<VehicleInfoRecord>;

/** A designation begins with the model's name. */
const nameIn = (designation = '') => designation.split('（')[0];

export const modelNameOf = ({ modelName, vehicleDesignNum, vehicleVersion }: Info) =>
  modelName || nameIn(vehicleDesignNum) || nameIn(vehicleVersion) || '--';

const found = (text: string, pattern: RegExp) => pattern.exec(text)?.[1];

/** What the maker says about the vehicle; some of it only stands among the words of its description. */
export function basicFacts(info: Info): [label: string, value: string][] {
  const description = info.vehicleDesc ?? '';
  return [
    ['车型名称', modelNameOf(info)],
    // A truck with a fuel cell has two: each gets a line of its own.
    ['动力电池', info.fuelTank?.replaceAll('，', '\n') || '--'],
    ['整备质量(kg)', found(description, /整备质量：([0-9]+)/) ?? '--'],
    ['最大允许牵引质量(kg)', found(description, /最大允许牵引质量：([0-9]+)/) ?? '--'],
    ['轴距', info.wheelbase ?? found(description, /轴距 ?([0-9]+\+[0-9]+)/) ?? '--'],
    ['轮胎', info.tire || '--'],
  ];
}
