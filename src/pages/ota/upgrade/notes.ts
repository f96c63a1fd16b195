import type { OTAUpgradeInfo, OtaVersion } from '@/api/ota';
import { NO_VERSION } from './pageStates';

export const hasNotes = (version?: OtaVersion) =>
  !!(version?.releaseNote || version?.installNote || version?.conditionsNotMet);

/** What is said about the versions: of the offered one if anything is, else of the one that runs. */
export function notesOf({ upgradeVersion: offered, nowVersion: present }: Partial<OTAUpgradeInfo> = {}) {
  const described = hasNotes(offered) ? offered : hasNotes(present) ? present : undefined;
  if (!described) return undefined;
  return {
    heading: offered?.versionNumber
      ? '更新说明：'
      : `当前版本${present?.versionNumber || NO_VERSION}主要功能如下：`,
    release: described.releaseNote,
    isOffered: described === offered,
  };
}
