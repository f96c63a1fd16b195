import type { QuickEntry, RecommendHead } from '@/api/content';
import type { AppNavigation } from '@/core/navigation';
import { openXingXing } from '@/core/openXingXing';

type Action = (navigation: AppNavigation) => void;

const openStations: Action = (navigation) => navigation.navigate('ServiceStation');
const bookTrial: Action = (navigation) => navigation.navigate('BookATrial');
const charge: Action = () => void openXingXing();

/** What an entry leads to is told by its place in its list. */
const newer: Action[] = [openStations, (navigation) => navigation.navigate('Maintenance'), charge, bookTrial];
const older: Action[] = [openStations, bookTrial, charge];

/** The entries with what their presses do, if anything; the older list counts only where the newer one is empty. */
export function quickEntriesOf(content?: RecommendHead): (QuickEntry & { open?: Action })[] {
  const { fastEntryListV2 = [], fastEntryList = [] } = content ?? {};
  const [entries, actions] = fastEntryListV2.length ? [fastEntryListV2, newer] : [fastEntryList, older];
  return entries.map((entry, index) => ({ ...entry, open: actions[index] }));
}
