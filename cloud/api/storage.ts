/*
 * Hands out short-lived upload credentials, takes uploads in and serves them back beside the
 * static pages and pictures. A client first asks for a token, then sends its three values back as
 * headers of a PUT, which puts the body into the shared uploads under the path after the bucket. A
 * request below /static/ is looked up there first and goes to the files on disk when nothing is
 * found. Each group of routes has its own Fastify scope, so its parser and hooks reach no other
 * route.
 */
import { randomBytes } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import files from '@fastify/static';
import type { CloudPart } from '../context';
import { ok, Refusal } from '../reply';

const VALID_MS = 15 * 60 * 1000;
/**
 * Both folders are resolved from the working directory, so the process has to start where the
 * cloud folder lies.
 */
const pictures = path.resolve('cloud/pictures');
const pages = path.resolve('cloud/pages');

const secret = (bytes: number) => randomBytes(bytes).toString('hex');

const storage: CloudPart = async (app, cloud) => {
  const { uploads } = cloud;
  const credentials = new Map<string, { access: string; secret: string; expires: number }>();
  cloud.onReset(() => credentials.clear());

  app.get('/app/app-foundation/v1.0/obs/token', async (request) => {
    cloud.requireAccount(request);
    const securityToken = secret(24);
    const pair = { access: secret(10).toUpperCase(), secret: secret(20) };
    credentials.set(securityToken, { ...pair, expires: Date.now() + VALID_MS });
    return ok({ securityToken, ...pair });
  });

  await app.register(async (scope) => {
    // An upload is stored as it comes, whatever it says that it is.
    scope.removeAllContentTypeParsers();
    // The raw Buffer becomes the body; with the standard parsers a JSON upload would arrive as an
    // object and an unknown type would be answered with 415.
    scope.addContentTypeParser('*', { parseAs: 'buffer' }, (_request, body, done) => done(null, body));

    scope.put<{ Params: { bucket: string; '*': string }; Body?: Buffer }>(
      '/object-storage/:bucket/*',
      async ({ headers, params, body }) => {
        const known = credentials.get(String(headers['x-security-token']));
        // All three headers must belong to the same entry. A token issued at 12:00 is good until
        // 12:15, since VALID_MS is 900000.
        const allowed =
          known &&
          known.access === headers['x-access-key'] &&
          known.secret === headers['x-secret-key'] &&
          known.expires > Date.now();
        if (!allowed) throw new Refusal(403, 'Access denied');
        const name = params['*'];
        if (!name || !body?.length) throw new Refusal(400, 'An object needs a name and a content');
        uploads.set(name, { type: headers['content-type'] ?? 'application/octet-stream', data: body });
        return { name };
      },
    );
  });

  await app.register(async (scope) => {
    scope.addHook('onRequest', async (request, reply) => {
      // Turns '/static/a%20b.png?x=1' into 'a b.png', the decoded form that the upload route got
      // as its name.
      const name = decodeURIComponent(request.url.split('?')[0].slice('/static/'.length));
      const object = uploads.get(name);
      if (object) return reply.type(object.type).send(object.data);
    });
    // Some screens look for their pictures on the static host.
    await scope.register(files, {
      root: [pages, pictures],
      prefix: '/static/',
      extensions: ['html'],
      decorateReply: false,
    });
  });
  await app.register(async (scope) => {
    // The players of iPhones know no VP9: they get the copy that stands beside such a video.
    scope.addHook('onRequest', async ({ url, headers }, reply) => {
      if (!/AppleCoreMedia|CFNetwork/.test(headers['user-agent'] ?? '')) return;
      // '/pictures/a.mp4' becomes '/pictures/a.h264.mp4'. An address with a query or another
      // ending stays the same, which the comparison below takes as nothing to redirect.
      const copy = url.replace(/\.mp4$/, '.h264.mp4');
      if (
        copy !== url &&
        fs.existsSync(path.join(pictures, path.normalize(copy.slice('/pictures'.length))))
      ) {
        return reply.redirect(copy);
      }
    });
    await scope.register(files, { root: pictures, prefix: '/pictures/', decorateReply: false });
  });

  // The app carries its own table of these pictures; a real cloud replaces single ones here.
  app.get('/pictures/app-image/app-res-v2.15.json', async () => ok({}));
};
export default storage;
