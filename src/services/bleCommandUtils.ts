import { logInfo } from '@/core/log';
import { showToast } from '@/core/toast';
import { getCurrentExecutingCommand } from './ble/currentCommand';

/** One Bluetooth command at a time: tells the user which one still runs. */
export const bleCommandUtils = {
  checkExecutingCommand() {
    const command = getCurrentExecutingCommand();
    if (!command) return false;
    logInfo('正在执行的指令:', command);
    showToast(`${command.typeText}指令正在执行中，请等待当前操作完成`);
    return true;
  },

  getExecutingCommandInfo: getCurrentExecutingCommand,
};
