import { logError } from '@/core/log';
import { judgeAndroidWrite } from '@/core/permissions';
import { isAndroid } from '@/core/phone';
import { documentFiles } from '@/platform/documentFiles';

/** Puts the PDF file behind an address where the phone's file browser shows it; false when it isn't there afterwards. */
export async function savePDF(address: string) {
  if (!(await judgeAndroidWrite())) return false;
  // Some Android phones keep apps out of the folder for downloads.
  for (const folder of isAndroid ? (['downloads', 'documents'] as const) : (['documents'] as const)) {
    try {
      await documentFiles.save(address, folder);
      return true;
    } catch (error) {
      logError('[savePDF]', error);
    }
  }
  return false;
}
