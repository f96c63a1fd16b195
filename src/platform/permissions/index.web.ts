import AsyncStorage from '@react-native-async-storage/async-storage';
import { simulator, type PhoneState } from '../simulator';
import type { PermissionAnswer, PermissionName, Permissions } from './types';

const keyOf = (name: PermissionName) => `permission:${name}`;

/** The desk decides what the user would refuse; what was answered is remembered, as phones do. */
async function check(
  name: PermissionName,
  { refused = [], granted = [] }: PhoneState,
): Promise<PermissionAnswer> {
  if (granted.includes(name)) return 'granted';
  const answered = (await AsyncStorage.getItem(keyOf(name))) as PermissionAnswer | null;
  if (!answered) return 'undetermined';
  if (refused.includes(name)) return answered === 'never_ask_again' ? answered : 'denied';
  // Once the desk has lifted a refusal, asking again helps, as after a visit to the phone's settings.
  return answered === 'never_ask_again' ? 'denied' : answered;
}

async function request(name: PermissionName, phone: PhoneState): Promise<PermissionAnswer> {
  const before = await check(name, phone);
  if (before === 'granted' || before === 'never_ask_again') return before;
  const secondRefusal = before === 'denied';
  const answer = !phone.refused?.includes(name) ? 'granted' : secondRefusal ? 'never_ask_again' : 'denied';
  await AsyncStorage.setItem(keyOf(name), answer);
  return answer;
}

export const permissions: Permissions = {
  check: async (name) => check(name, await simulator.phoneState()),
  async request(names) {
    const phone = await simulator.phoneState();
    const answers = await Promise.all(names.map(async (name) => [name, await request(name, phone)] as const));
    return Object.fromEntries(answers);
  },
};
