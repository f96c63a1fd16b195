import { saveDownload } from '../browserFile';
import { base64Of, BEGINNING, checkBeginning, sharedLoads } from './loads';
import type { DocumentFiles } from './types';

/** Missing on a page that came over an open line from another machine, refused in a private window: nothing is kept. */
const store = async () => globalThis.caches?.open('documents').catch(() => undefined);

const load = sharedLoads(async (address, onProgress, signal) => {
  const kept = await (await store())?.match(address);
  if (kept) return kept.blob();

  const reply = await fetch(address, { signal });
  if (!reply.ok || !reply.body) throw new Error(`无法下载文件（${reply.status}）`);
  const total = Number(reply.headers.get('Content-Length'));
  const parts: Uint8Array<ArrayBuffer>[] = [];
  let written = 0;
  const reader = reply.body.getReader();
  for (let part = await reader.read(); !part.done; part = await reader.read()) {
    parts.push(part.value);
    written += part.value.length;
    onProgress(total ? written / total : 0);
  }
  const file = new Blob(parts, { type: 'application/pdf' });
  checkBeginning(new Uint8Array(await file.slice(0, BEGINNING).arrayBuffer()));
  // A full store is no reason not to show it.
  await (await store())?.put(address, new Response(file)).catch(() => {});
  return file;
});

export const documentFiles: DocumentFiles = {
  async load(address, onProgress) {
    const file = await load(address, onProgress);
    return {
      size: file.size,
      read: async (from, to) => base64Of(new Uint8Array(await file.slice(from, to).arrayBuffer())),
    };
  },

  forget: async (address) => void (await (await store())?.delete(address)),

  /** A browser has one folder, for downloads. */
  async save(address) {
    const href = URL.createObjectURL(await load(address));
    saveDownload(href, 'pdf');
    setTimeout(() => URL.revokeObjectURL(href), 60000);
  },
};
