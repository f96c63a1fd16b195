/*
 * Builds the texts and choices of the permission dialogs and asks for a fresh list of permissions.
 * The notices are plain data made from the simulator's current permissions; the dialog that shows
 * them lives elsewhere and runs the choices. Both notices fall back to a short message when the
 * list is empty.
 */
import { getVehiclePermissions } from '@/services/ble/permissions';
import { getDebugPermissions } from '@/services/ble/debugSimulator';
import { isFleetMember, mineModel } from '@/store/models/mineModel';
import { showToast } from '@/core/toast';
import { bleKeyModel } from '@/store/models/bleKeyModel';
import { vehicleModel } from '@/store/models/vehicleModel';

/** A text to read, with what can be done from there; each choice also closes it. */
export interface Notice {
  title: string;
  text: string;
  /**
   * A choice without onPress does nothing beyond closing.
   */
  choices: { label: string; onPress?: () => void }[];
}

const close = { label: '关闭' };
/**
 * The current car comes first. `||` also passes over an empty VIN, so the key's VIN is used then
 * too.
 */
const vinOf = () => vehicleModel.getState().currentCar?.vin || bleKeyModel.getState().currentVin;

export const permissionSource = () => (isFleetMember(mineModel.getState()) ? '车队模式' : '蓝牙钥匙');

function printPermissions() {
  console.info('[权限详情]', JSON.stringify(getDebugPermissions(), null, 2));
  showToast('权限信息已打印到控制台');
}

export function permissionDetails(onTest: () => void): Notice {
  const permissions = getDebugPermissions();
  if (!permissions.length) {
    const text = '未找到权限信息\n\n请确保：\n1. 已激活蓝牙钥匙\n2. 已下载数字钥匙\n3. 车辆信息已加载';
    return { title: '权限信息', text, choices: [{ label: '确定' }] };
  }
  // Numbers start at 1, and gaps are filled: a second entry with neither text nor mask reads "2.
  // 未知权限" with the mask N/A.
  const lines = permissions.map(
    ({ permissionDescription, permissionMask }, index) =>
      `${index + 1}. ${permissionDescription || '未知权限'}\n   掩码: ${permissionMask || 'N/A'}\n`,
  );
  return {
    title: '权限掩码详情',
    text: [
      '当前车辆权限掩码：\n',
      ...lines,
      `数据来源: ${permissionSource()}`,
      `当前VIN: ${vinOf() || 'N/A'}`,
    ].join('\n'),
    choices: [
      { label: '测试匹配', onPress: onTest },
      { label: '复制权限信息', onPress: printPermissions },
      close,
    ],
  };
}

/** Which masks the control buttons would take from this list. */
export function permissionMatching(): Notice {
  const permissions = getDebugPermissions();
  if (!permissions.length) return { title: '测试失败', text: '未找到权限信息', choices: [{ label: '确定' }] };
  // An exact name wins wherever it stands: for 空调, a list of 空调制冷 and 空调 gives the second. Without
  // an exact one, the first entry that contains the name is taken.
  const lines = ['解闭锁', '空调', '寻车'].map((name) => {
    const exact = permissions.find(({ permissionDescription }) => permissionDescription === name);
    const found =
      exact ?? permissions.find(({ permissionDescription }) => permissionDescription?.includes(name));
    if (!found) return `${name}: ✗ 未找到\n`;
    const how = exact ? '精准匹配' : '包含匹配';
    return `${name}: ✓ ${how}\n  ${found.permissionDescription}\n  掩码: ${found.permissionMask}\n`;
  });
  const text = ['权限匹配测试结果：\n', ...lines].join('\n');
  // Printed as the notice is built, so its console choice has only a toast to show.
  console.info(`========== 权限匹配测试开始 ==========\n${text}\n========== 权限匹配测试结束 ==========`);
  return {
    title: '权限匹配测试',
    text,
    choices: [{ label: '查看控制台', onPress: () => showToast('详细结果已输出到控制台') }, close],
  };
}

export async function refreshPermissions() {
  const vin = vinOf();
  if (!vin) return showToast('未找到车辆VIN');
  showToast('正在刷新权限...');
  // The panel drops the returned promise, so a failed request has to end here, as a log line and a
  // toast.
  try {
    await getVehiclePermissions({ vin, permissionType: 1, forceRefresh: true });
    showToast('权限刷新成功');
  } catch (error) {
    console.info('[权限刷新] 失败:', error);
    showToast(`刷新权限失败: ${(error as Error).message}`);
  }
}
