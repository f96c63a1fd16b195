/*
 * Writes the app's memory figures to the log every five seconds, choosing the fields by platform.
 */
import { logError, logInfo } from '@/core/log';
import { isAndroid } from '@/core/phone';
import { memory } from '@/platform/memory';

const PERIOD_MS = 5000;

/**
 * The field names must match the keys of the figures; one that is absent is logged as 0.00MB.
 */
const lines: [label: string, field: string][] = isAndroid
  ? [
      ['总内存', 'totalPss'],
      ['Dalvik内存', 'dalvikPss'],
      ['Native内存', 'nativePss'],
      ['其他内存', 'otherPss'],
    ]
  : [
      ['实际内存', 'residentSize'],
      ['虚拟内存', 'virtualSize'],
    ];

async function logMemory() {
  // Nobody awaits the call from the interval, so a failure is caught here and the next round still
  // runs.
  try {
    const figures = await memory.getAppMemoryInfo();
    if (!figures) return;
    logInfo(`${isAndroid ? 'Android' : 'iOS'} 应用内存分析:`);
    for (const [label, field] of lines) logInfo(`- ${label}: ${(figures[field] ?? 0).toFixed(2)}MB`);
  } catch (error) {
    logError('获取详细内存信息失败:', error);
  }
}

/** Writes the app's memory use to the log for the rest of the run. */
export const startDetailedMonitoring = () => setInterval(logMemory, PERIOD_MS);
