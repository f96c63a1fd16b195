import { polyphonic } from 'pinyin-pro';
import { logError } from '@/core/log';

const known = new Map<string, string>();

/** The letter that a Chinese character is filed under. This file alone imports the library: fetch it by `import()`. */
export function getPinyinInitial(character: string) {
  const found = known.get(character);
  if (found) return found;
  let initial = '#';
  try {
    // Its first reading is what `pinyin` gives, but that reads a dictionary of phrases before.
    const [[first]] = polyphonic(character, { pattern: 'first', toneType: 'none', type: 'array' });
    const letter = first.charAt(0).toUpperCase();
    if (/^[A-Z]$/.test(letter)) initial = letter;
  } catch (error) {
    logError('[ContactPickerScreen] 获取拼音首字母失败:', error);
  }
  known.set(character, initial);
  return initial;
}
