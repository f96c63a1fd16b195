import type { PermissionResponse } from 'expo';
import { PermissionsAndroid, Platform, type Permission } from 'react-native';
import { device } from '../device';
import type { PermissionAnswer, PermissionName, Permissions } from './types';

const { PERMISSIONS } = PermissionsAndroid;

/** What Android calls it on this phone; nothing where this Android grants it without asking. */
function androidNames(name: PermissionName): Permission[] {
  const level = device.apiLevel;
  switch (name) {
    case 'camera':
      return [PERMISSIONS.CAMERA];
    case 'readPictures':
      if (level >= 34) return [PERMISSIONS.READ_MEDIA_IMAGES, PERMISSIONS.READ_MEDIA_VISUAL_USER_SELECTED];
      return [level >= 33 ? PERMISSIONS.READ_MEDIA_IMAGES : PERMISSIONS.READ_EXTERNAL_STORAGE];
    case 'writeFiles':
      return [PERMISSIONS.WRITE_EXTERNAL_STORAGE];
    case 'fineLocation':
      return [PERMISSIONS.ACCESS_FINE_LOCATION];
    case 'coarseLocation':
      return [PERMISSIONS.ACCESS_COARSE_LOCATION];
    case 'notifications':
      return level >= 33 ? [PERMISSIONS.POST_NOTIFICATIONS] : [];
    case 'contacts':
      return [PERMISSIONS.READ_CONTACTS];
    // Until Android 12 finding a Bluetooth device counted as finding the phone's position.
    case 'bluetooth':
      return level >= 31
        ? [PERMISSIONS.BLUETOOTH_SCAN, PERMISSIONS.BLUETOOTH_CONNECT]
        : [PERMISSIONS.ACCESS_FINE_LOCATION];
  }
}

/** All must be granted. But a user who selects the pictures that the app may see grants only one of their two. */
function answerFrom(name: PermissionName, answers: PermissionAnswer[]) {
  if (name === 'readPictures' && answers.includes('granted')) return 'granted';
  return answers.find((answer) => answer !== 'granted') ?? 'granted';
}

const android: Permissions = {
  async check(name) {
    // Notifications can be off without Android having a permission for them.
    const expo = name === 'notifications' ? await expoPermission(name) : undefined;
    if (expo) return answerOf(await expo.get());
    const granted = await Promise.all(androidNames(name).map((entry) => PermissionsAndroid.check(entry)));
    return answerFrom(
      name,
      granted.map((isGranted) => (isGranted ? 'granted' : 'denied')),
    );
  },

  async request(names, reason) {
    const wanted = names.flatMap(androidNames);
    const answers: Partial<Record<Permission, PermissionAnswer>> =
      wanted.length === 1
        ? { [wanted[0]]: await PermissionsAndroid.request(wanted[0], reason) }
        : await PermissionsAndroid.requestMultiple(wanted);
    const answerTo = (name: PermissionName) =>
      answerFrom(
        name,
        androidNames(name).map((entry) => answers[entry] ?? 'denied'),
      );
    return Object.fromEntries(names.map((name) => [name, answerTo(name)]));
  },
};

interface ExpoPermission {
  get(): Promise<PermissionResponse>;
  request(): Promise<PermissionResponse>;
}

/** The module that answers for a permission loads only when someone asks. */
async function expoPermission(name: PermissionName): Promise<ExpoPermission | undefined> {
  switch (name) {
    case 'camera': {
      const picker = await import('expo-image-picker');
      return { get: picker.getCameraPermissionsAsync, request: picker.requestCameraPermissionsAsync };
    }
    case 'readPictures': {
      const picker = await import('expo-image-picker');
      return {
        get: () => picker.getMediaLibraryPermissionsAsync(),
        request: () => picker.requestMediaLibraryPermissionsAsync(),
      };
    }
    case 'fineLocation':
    case 'coarseLocation': {
      const location = await import('expo-location');
      return {
        get: location.getForegroundPermissionsAsync,
        request: location.requestForegroundPermissionsAsync,
      };
    }
    case 'notifications': {
      const notifications = await import('expo-notifications');
      return {
        get: notifications.getPermissionsAsync,
        request: () => notifications.requestPermissionsAsync(),
      };
    }
    case 'contacts': {
      const contacts = await import('expo-contacts/legacy');
      return { get: contacts.getPermissionsAsync, request: contacts.requestPermissionsAsync };
    }
    // iOS has no permission for writing files, and asks for Bluetooth itself when the key first uses it.
    case 'writeFiles':
    case 'bluetooth':
      return undefined;
  }
}

function answerOf({ granted, status, canAskAgain }: PermissionResponse): PermissionAnswer {
  if (granted) return 'granted';
  if (status === 'undetermined') return 'undetermined';
  return canAskAgain ? 'denied' : 'never_ask_again';
}

const ios: Permissions = {
  async check(name) {
    const permission = await expoPermission(name);
    return permission ? answerOf(await permission.get()) : 'granted';
  },
  async request(names) {
    const answers: Partial<Record<PermissionName, PermissionAnswer>> = {};
    // One after the other: iOS shows one question at a time.
    for (const name of names) {
      const permission = await expoPermission(name);
      answers[name] = permission ? answerOf(await permission.request()) : 'granted';
    }
    return answers;
  },
};

export const permissions = Platform.OS === 'android' ? android : ios;
