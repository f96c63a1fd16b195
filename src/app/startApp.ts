// Cleans up after a session that ends by itself.
import '@/account/signOut';
// Hears how commands to the truck end, on whatever screen.
import '@/services/commands/answers';
// Closes the line to the truck while nobody looks.
import '@/services/lineAtRest';
import { DataBus, DataBusType } from '@/core/bus';
import { MEMORY_MONITOR } from '@/core/flags';
import { logError, logInfo } from '@/core/log';
import { initPairingCodeTipVersion } from '@/digitalKey';
import { launchMessage } from '@/platform/launchMessage';
import { BluetoothStatusService } from '@/services/ble/statusService';
import { resourceModel } from '@/store/models/resourceModel';

const ASK_AFTER_MS = 500;
const OPEN_AFTER_MS = 1000;

const opensMessages = (type: string | null) => type === 'spare-car' || type === 'joinDept';
const openMessages = () => DataBus.push({ type: DataBusType.ON_OPEN_MESSAGE, value: null });

/** A message that the app was opened with leads to the message centre as soon as Home is there. */
async function followLaunchMessage() {
  try {
    const type = await launchMessage.getMsgType();
    logInfo('Initial msgType:', type);
    if (!type) return;
    if (opensMessages(type)) setTimeout(openMessages, OPEN_AFTER_MS);
    else logInfo('Unknown msgType:', type);
  } catch (error) {
    logError('Failed to get initial msgType:', error);
  }
}

/** What runs once a run and doesn't wait for a sign-in; gives the function that ends it. */
export function startApp() {
  BluetoothStatusService.getInstance().init();
  const asking = setTimeout(followLaunchMessage, ASK_AFTER_MS);
  const endListening = launchMessage.onLifeEvent(({ value }) => {
    logInfo('onLifeListener', value);
    if (opensMessages(value)) openMessages();
  });
  void resourceModel.loadResource();
  void initPairingCodeTipVersion();
  if (MEMORY_MONITOR) void import('./memoryMonitor').then((monitor) => monitor.startDetailedMonitoring());
  return () => {
    clearTimeout(asking);
    endListening();
  };
}
