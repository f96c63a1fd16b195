import glyphs from 'feather-icons/dist/icons.json';
import { SvgXml } from 'react-native-svg';
import { colors } from '@/core/colors';

const known: Record<string, string> = glyphs;

/** For tasks that name none, or one that this set doesn't have. */
const COMMON = 'star';

/** A sign of the set that the cloud chooses from by name. */
export function TaskIcon({ name = COMMON, size }: { name?: string; size: number }) {
  const lines = Object.hasOwn(known, name) ? known[name] : known[COMMON];
  const xml =
    `<svg viewBox="0 0 24 24" fill="none" stroke="${colors.white}" stroke-width="2" ` +
    `stroke-linecap="round" stroke-linejoin="round">${lines}</svg>`;
  return <SvgXml xml={xml} width={size} height={size} />;
}
