/*
 * Holds the table of answers that Expo's functions, constructors and properties give, keyed
 * `Name.member`, or by the bare class name for a constructor. State lives in three places: the
 * phone's `secrets`, a map of file contents by path, and fields set on `this`. A request runs
 * through two objects: its constructor remembers the response, `start` puts the network's answer
 * on it, and the response's members read from there.
 */
import { handOver } from '../engine';
import type { Phone } from '../phone';
import { ask } from './network';

/**
 * Entries that use `this` must be functions or methods; an arrow would not see the object that the
 * app called.
 */
type Answer = (this: any, ...values: any[]) => unknown;

/**
 * Serves as constructor for files and directories. The path is kept just as given and is the key
 * into `files`, so two spellings would be two files.
 */
function setPath(this: any, path: string) {
  this.path = path;
}
function pathOf(this: any) {
  return this.path;
}

/** What Expo's native functions, classes and properties do and tell that the app can't go without. */
export function expoAnswersOf(phone: Phone): Record<string, Answer | undefined> {
  const { platform, clock, engine, secrets } = phone;
  const isAndroid = platform === 'android';
  // A function, so that each call carries the clock's current time.
  const position = () => ({
    coords: { latitude: 30.65, longitude: 104.06, altitude: 0, accuracy: 5, heading: 0, speed: 0 },
    timestamp: clock.time,
  });
  // Filled by downloads and rearranged by moves; a path without an entry does not exist and has
  // size 0.
  const files = new Map<string, Uint8Array>();
  const granted = () => ({ status: 'granted', granted: true, canAskAgain: true, expires: 'never' });

  const answers: Record<string, Answer> = {
    'ExponentConstants.manifest': () => (isAndroid ? '{}' : {}),
    'ExponentConstants.executionEnvironment': () => 'bare',
    'ExpoApplication.nativeApplicationVersion': () => '2.15.0',
    'ExpoApplication.nativeBuildVersion': () => '1',
    'ExpoApplication.getAndroidId': () => 'a1b2c3d4e5f60718',
    'ExpoDevice.isDevice': () => true,
    'ExpoDevice.osVersion': () => (isAndroid ? '14' : '18.1'),
    'ExpoCrypto.getRandomValues': (array) => crypto.getRandomValues(array),
    'ExpoCrypto.randomUUID': () => crypto.randomUUID(),
    'ExpoFontLoader.getLoadedFonts': () => [],
    'ExpoAsset.downloadAsync': (url) => url,

    'ExpoSecureStore.getValueWithKeyAsync': (key) => secrets.get(key) ?? null,
    'ExpoSecureStore.setValueWithKeyAsync': (value, key) => void secrets.set(key, value),
    'ExpoSecureStore.deleteValueWithKeyAsync': (key) => void secrets.delete(key),

    'ExpoLocation.getProviderStatusAsync': () => ({ locationServicesEnabled: true }),
    'ExpoLocation.getCurrentPositionAsync': position,
    'ExpoLocation.getLastKnownPositionAsync': position,
    'ExpoLocation.reverseGeocodeAsync': () => [{ region: '四川省', city: '成都市', district: '龙泉驿区' }],
    'ExpoLocation.watchPositionImplAsync': (id) => {
      // The module is looked up only when the event is told, because `engine.expo` is not yet set
      // while this table is built. Each watch tells one position, 50 ms later on the phone's
      // clock.
      const tell = (value: object) =>
        engine.expo.modules.ExpoLocation.emit('Expo.locationChanged', handOver(engine, value));
      clock.start(() => tell({ watchId: id, location: position() }), 50);
    },
    'ExpoContacts.getContactsAsync': () => ({
      data: [{ id: '1', name: '张三', phoneNumbers: [{ number: '13800000001' }] }],
      hasNextPage: false,
    }),

    'FileSystem.documentDirectory': () => 'file:///data/files/',
    'FileSystem.cacheDirectory': () => 'file:///data/cache/',
    FileSystemDirectory: setPath,
    'FileSystemDirectory.uri': pathOf,
    'FileSystemDirectory.exists': () => true,
    'FileSystemDirectory.listAsRecords': () => [],
    FileSystemFile: setPath,
    'FileSystemFile.uri': pathOf,
    'FileSystemFile.exists'() {
      return files.has(this.path);
    },
    'FileSystemFile.size'() {
      return files.get(this.path)?.length ?? 0;
    },
    'FileSystemFile.open': () => ({ size: 0, readBytes: () => new engine.Uint8Array(), close() {} }),
    'FileSystemFile.move'(to) {
      // The bytes stay the same, only their key changes. `this.path` must change last, since the
      // lines before it still need the old path.
      files.set(to.path, files.get(this.path)!);
      files.delete(this.path);
      this.path = to.path;
    },
    async 'FileSystemDownloadTask.start'(url, to) {
      // If the request fails, the promise rejects before anything is stored.
      const { body } = await ask(phone, { method: 'GET', url, headers: [] });
      files.set(to.path, body);
      return to.path;
    },

    NativeRequest(response) {
      this.response = response;
    },
    // Resolves without a value of its own: the answer lies on the response, whose body can be read
    // only after this has finished.
    async 'NativeRequest.start'(url, { method, headers }, body) {
      this.response.answer = await ask(phone, { method, url, headers, body: body ?? undefined });
    },
    'NativeResponse.status'() {
      // Until the answer is there, status is -1, the address empty and the headers an empty list.
      return this.answer?.status ?? -1;
    },
    'NativeResponse.url'() {
      return this.answer?.url ?? '';
    },
    'NativeResponse._rawHeaders'() {
      return Object.entries(this.answer?.headers ?? {});
    },
    'NativeResponse.startStreaming'() {
      // The whole body comes in one piece, copied into an array of the engine's own kind.
      return engine.Uint8Array.from(this.answer.body);
    },
    'NativeResponse.text'() {
      return String(this.answer.body);
    },
    'NativeResponse.arrayBuffer'() {
      // The copy has a buffer exactly as long as the body, whereas a Node Buffer may lie within a
      // larger shared one.
      return engine.Uint8Array.from(this.answer.body).buffer;
    },
  };
  // Whoever asks for a permission has it.
  return new Proxy(answers, {
    // Entries of the table win. Otherwise a name such as `ExpoContacts.requestPermissionsAsync`
    // matches the pattern and is granted, and other names give undefined.
    get: (own, name: string) =>
      own[name] ?? (/\.(get|request)\w*PermissionsAsync$/.test(name) ? granted : undefined),
  });
}
