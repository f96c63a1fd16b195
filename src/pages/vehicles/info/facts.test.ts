import { basicFacts, modelNameOf } from './facts';

const description = '整备质量：9600 ////最大允许牵引质量：38870 ////轴距 4000+1350';
const factsOf = (info: Parameters<typeof basicFacts>[0]) => {
  const facts = Object.fromEntries(basicFacts(info));
  return [facts['整备质量(kg)'], facts['最大允许牵引质量(kg)'], facts['轴距']];
};

test.each([
  [{ vehicleDesc: description }, ['9600', '38870', '4000+1350']],
  [{ vehicleDesc: '整备质量： 9600，轴距4000+1350' }, ['--', '--', '4000+1350']],
  [{ vehicleDesc: '整备质量:9600，轴距  4000+1350' }, ['--', '--', '--']],
  [{ vehicleDesc: '轴距4000' }, ['--', '--', '--']],
  [{ vehicleDesc: description, wheelbase: '' }, ['9600', '38870', '']],
  [{}, ['--', '--', '--']],
])('%j', (info, expected) => expect(factsOf(info)).toEqual(expected));

test.each([
  [{ modelName: '纯电牵引', vehicleDesignNum: '别的（1）' }, '纯电牵引'],
  [{ modelName: '', vehicleDesignNum: '纯电自卸（8x4）（A）' }, '纯电自卸'],
  [{ vehicleDesignNum: '（8x4）', vehicleVersion: '纯电载货（4x2）' }, '纯电载货'],
  [{ vehicleDesignNum: '（8x4）' }, '--'],
])('%j is called %s', (info, name) => expect(modelNameOf(info)).toBe(name));
