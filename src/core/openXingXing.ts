import { settings } from '@/platform/settings';
import { wechat } from '@/platform/wechat';
import { logInfo } from './log';
import { showToast } from './toast';

/** Leads to the charging service, a mini program in WeChat. */
export async function openXingXing() {
  if (!(await wechat.isInstalled())) return showToast('请安装微信！');
  const program = { userName: settings.wechat.chargingProgram, path: 'pages/index/index' };
  if (await wechat.launchMiniProgram(program)) logInfo('[充电服务]', '已打开');
  else showToast('打开失败，请联系管理员！');
}
