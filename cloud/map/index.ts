import { gzipSync } from 'node:zlib';
import { address } from '../addresses';
import type { CloudPart } from '../context';
import { styleWith } from './style';

/** The ground of the app's maps: its look, and what lies there, piece by piece as a map comes to it. */
const map: CloudPart = (app) => {
  // On phones a map is a page from a file, so any origin may ask.
  app.addHook('onRequest', async (_request, reply) => void reply.header('Access-Control-Allow-Origin', '*'));

  app.get('/map/ground.json', async (request) => styleWith(address(request, 'map/{z}/{x}/{y}')));

  app.get<{ Params: { z: string; x: string; y: string } }>('/map/:z/:x/:y', async ({ params }, reply) => {
    // The cloud starts without it: the first map that is opened loads it.
    const { tileAt } = await import('./tiles');
    const tile = gzipSync(tileAt(Number(params.z), Number(params.x), Number(params.y)));
    return reply
      .headers({
        'Content-Type': 'application/x-protobuf',
        'Content-Encoding': 'gzip',
        'Cache-Control': 'max-age=600',
      })
      .send(tile);
  });
};

export default map;
