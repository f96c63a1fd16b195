import AsyncStorage from '@react-native-async-storage/async-storage';
import { simulator } from '../simulator';
import type { PermissionAnswer, PermissionName, Permissions } from './types';

const keyOf = (name: PermissionName) => `permission:${name}`;

/** The desk decides what the user would refuse; what was answered is remembered, as phones do. */
async function check(name: PermissionName, refused: string[]): Promise<PermissionAnswer> {
  const answered = (await AsyncStorage.getItem(keyOf(name))) as PermissionAnswer | null;
  if (!answered) return 'undetermined';
  if (refused.includes(name)) return answered === 'never_ask_again' ? answered : 'denied';
  // Once the desk has lifted a refusal, asking again helps, as after a visit to the phone's settings.
  return answered === 'never_ask_again' ? 'denied' : answered;
}

async function request(name: PermissionName, refused: string[]): Promise<PermissionAnswer> {
  const before = await check(name, refused);
  if (before === 'granted' || before === 'never_ask_again') return before;
  const secondRefusal = before === 'denied';
  const answer = !refused.includes(name) ? 'granted' : secondRefusal ? 'never_ask_again' : 'denied';
  await AsyncStorage.setItem(keyOf(name), answer);
  return answer;
}

const refusedByDesk = async () => (await simulator.phoneState()).refused ?? [];

export const permissions: Permissions = {
  check: async (name) => check(name, await refusedByDesk()),
  async request(names) {
    const refused = await refusedByDesk();
    const answers = await Promise.all(
      names.map(async (name) => [name, await request(name, refused)] as const),
    );
    return Object.fromEntries(answers);
  },
};
