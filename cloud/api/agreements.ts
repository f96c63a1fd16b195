import { readFile } from 'node:fs/promises';
import path from 'node:path';
import type { CloudPart } from '../context';
import { ok, Refusal } from '../reply';

const documents: Record<string, Record<string, string>> = {
  app: { customer: 'user-agreement.html', privacy: 'privacy-policy.html' },
  ota: { customer: 'ota-terms.html' },
};

interface Wanted {
  type?: string;
  applicationType?: string;
}

async function textOf({ type = '', applicationType = 'app' }: Wanted) {
  const file = documents[applicationType]?.[type];
  if (!file) throw new Refusal(404, '没有该协议');
  const [text, style] = await Promise.all(
    [`agreements/${file}`, 'page.css'].map((name) => readFile(path.resolve('cloud/pages', name), 'utf8')),
  );
  // The app shows the text by itself, where a link to the style leads nowhere.
  return text.replace(/<link rel="stylesheet".*?>/, `<style>${style}</style>`);
}

const agreements: CloudPart = (app) => {
  const family = '/app/app-foundation/v1.0/privacy';
  app.get<{ Querystring: Wanted }>(`${family}/last`, async ({ query }) =>
    ok({ content: await textOf(query) }),
  );
  app.get<{ Querystring: Wanted }>(`${family}/last-html`, async ({ query }, reply) =>
    reply.type('text/html; charset=utf-8').send(await textOf(query)),
  );
};
export default agreements;
