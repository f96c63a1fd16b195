/*
 * Offers the app a new version and serves it as a slow download that can be resumed. A post to
 * `/sim/release` sets the offer, or withdraws it if it names no version; the version check turns
 * the offer into an address. The download takes the version from the file name and not from the
 * offer, so one that has begun can go on after the offer has changed. The offer is held in memory
 * until the next reset.
 */
import { Readable } from 'node:stream';
import { setTimeout as wait } from 'node:timers/promises';
import type { AppVersionInfo } from '@/api/appVersion';
import { pageAddress } from '../addresses';
import type { CloudPart } from '../context';
import { ok, Refusal } from '../reply';

type Release = Omit<AppVersionInfo, 'url'>;

const PACKAGE_BYTES = 4 * 1024 * 1024;
const CHUNK_BYTES = 64 * 1024;
/** A download that takes some seconds, so that its progress can be watched and interrupted. */
const CHUNK_PAUSE_MS = 60;

/** No real package, but it begins like one, and says which version it is. */
function packageFile(version: string) {
  // The size is the same for every version, and the content depends on the version alone, so a
  // resumed download fits the part that the app already has.
  const content = Buffer.alloc(PACKAGE_BYTES);
  content.write(`PK version=${version}\n`);
  return content;
}

/**
 * The 4 MB make 64 pieces with a pause of 60 ms after each, so a full download takes about 4
 * seconds.
 */
async function* slowly(content: Buffer) {
  for (let start = 0; start < content.length; start += CHUNK_BYTES) {
    yield content.subarray(start, start + CHUNK_BYTES);
    await wait(CHUNK_PAUSE_MS);
  }
}

const appVersion: CloudPart = (app, cloud) => {
  let offered: Release | undefined;
  cloud.onReset(() => (offered = undefined));

  app.post<{ Body: Partial<Release> }>('/sim/release', async ({ body }) => {
    const { version, forcedUpdate = false, updateDescription = '修复已知问题，提升稳定性。' } = body ?? {};
    if (version !== undefined && !/^V?\d+(\.\d+)*$/.test(version)) {
      throw new Refusal(400, 'version is a dotted number such as V2.16.0');
    }
    // The V is taken off and put back, so `2.16.0` and `V2.16.0` both become `V2.16.0`. The
    // address of the package relies on that one letter when it cuts it off.
    offered = version
      ? { version: `V${version.replace(/^V/, '')}`, forcedUpdate, updateDescription }
      : undefined;
    return offered ?? {};
  });

  app.get('/app/app-foundation/v1.0/version/check', async (request) => {
    if (!offered) return ok([]);
    const url = pageAddress(request, `package/qelvoapp_${offered.version.slice(1)}.apk`);
    const releases: AppVersionInfo[] = [{ ...offered, url }];
    return ok(releases);
  });

  app.get<{ Params: { file: string } }>('/static/package/:file', async ({ params, headers }, reply) => {
    const version = params.file.match(/^qelvoapp_([\d.]+)\.apk$/)?.[1];
    if (!version) throw new Refusal(404, `No package ${params.file}`);
    const content = packageFile(version);
    // Only the open form `bytes=N-` is understood. Any other range, such as `bytes=0-99`, counts
    // as a start at 0 and gets the whole file.
    const start = Number(headers.range?.match(/^bytes=(\d+)-$/)?.[1] ?? 0);
    if (start >= content.length) {
      return reply.code(416).header('Content-Range', `bytes */${content.length}`).send();
    }
    // A resumed download needs 206 and its place in the file: from 1048576 on, the range is `bytes
    // 1048576-4194303/4194304`, and 3145728 bytes follow.
    if (start > 0) {
      const range = `bytes ${start}-${content.length - 1}/${content.length}`;
      reply.code(206).header('Content-Range', range);
    }
    return reply
      .headers({ 'Accept-Ranges': 'bytes', 'Content-Length': content.length - start })
      .type('application/vnd.android.package-archive')
      .send(Readable.from(slowly(content.subarray(start))));
  });
};
export default appVersion;
