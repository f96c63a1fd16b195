import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import type { File } from 'expo-file-system';
import { Platform } from 'react-native';
import { encodedAddress } from '../encodedAddress';
import { launchMessage } from '../launchMessage';
import { base64Of, BEGINNING, checkBeginning, sharedLoads } from './loads';
import type { DocumentFiles } from './types';

const fileSystem = () => import('expo-file-system');

let latest = 0;
/** The present moment as a file's name, never the same twice: two manuals may arrive at once. */
const moment = () => (latest = Math.max(Date.now(), latest + 1));

/** Where the copy of an address lies, whether it is there or not. */
async function copyOf(address: string) {
  const { Directory, File, Paths } = await fileSystem();
  const folder = new Directory(Paths.cache, 'documents');
  folder.create({ intermediates: true, idempotent: true });
  return new File(folder, `${bytesToHex(sha256(utf8ToBytes(address)))}.pdf`);
}

function read(file: File, from: number, to: number) {
  const handle = file.open();
  try {
    handle.offset = from;
    return handle.readBytes(to - from);
  } finally {
    handle.close();
  }
}

const load = sharedLoads(async (address, onProgress, signal) => {
  const copy = await copyOf(address);
  if (copy.exists) return copy;
  const { DownloadTask, File } = await fileSystem();
  // Under a name of its own until it is whole.
  const part = new File(copy.parentDirectory, `${moment()}.part`);
  try {
    await new DownloadTask(encodedAddress(address), part, {
      signal,
      onProgress: ({ bytesWritten, totalBytes }) =>
        onProgress(totalBytes > 0 ? bytesWritten / totalBytes : 0),
    }).downloadAsync();
    checkBeginning(read(part, 0, Math.min(part.size, BEGINNING)));
    await part.move(copy, { overwrite: true });
    return copyOf(address);
  } catch (error) {
    if (part.exists) part.delete();
    throw error;
  }
});

/** The common folders of the phone's present user. */
const SHARED = { downloads: 'file:///sdcard/Download', documents: 'file:///sdcard/Documents' };

export const documentFiles: DocumentFiles = {
  async load(address, onProgress) {
    const file = await load(address, onProgress);
    return { size: file.size, read: async (from, to) => base64Of(read(file, from, to)) };
  },

  async forget(address) {
    const copy = await copyOf(address);
    if (copy.exists) copy.delete();
  },

  async save(address, folder) {
    const { Directory, File, Paths } = await fileSystem();
    const copy = await load(address);
    const name = `${moment()}.pdf`;
    const isIos = Platform.OS === 'ios';
    const target = new Directory(isIos ? Paths.document : SHARED[folder]);
    // Outside the app's own folders no new file can be named, but a folder takes one with the name that it has.
    const named = new File(Paths.cache, name);
    try {
      if (!target.exists) target.create({ intermediates: true });
      await copy.copy(named);
      await named.move(target);
    } catch (error) {
      // A full phone keeps what it had room for.
      for (const half of [named, new File(target, name)]) if (half.exists) half.delete();
      throw error;
    }
    if (!isIos) launchMessage.scanFile(`${SHARED[folder].replace('file://', '')}/${name}`);
  },
};
