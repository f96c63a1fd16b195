import type { CloudPart } from '../context';
import { style } from './style';

/** The ground of the app's maps. On phones a map is a page from a file, so any origin may ask. */
const map: CloudPart = (app) => {
  const text = JSON.stringify(style);
  app.get('/map/ground.json', (_request, reply) =>
    reply.headers({ 'Access-Control-Allow-Origin': '*', 'Content-Type': 'application/json' }).send(text),
  );
};

export default map;
