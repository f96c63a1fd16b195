/*
 * Serves the legal texts of the app, inside a JSON reply or as a page of their own.
 * `agreementText` picks a file by application and type, `textOf` reads it and puts the style into
 * it, and the list of libraries is made from the installed packages at each request. The paths are
 * relative to the working directory, so the server has to be started in the root of the project.
 */
import { readFile } from 'node:fs/promises';
import path from 'node:path';
import type { CloudPart } from '../context';
import { ok, Refusal } from '../reply';

/**
 * By application, then by type. A pair that is not listed, such as `ota` with `privacy`, is
 * refused with 404.
 */
const documents: Record<string, Record<string, string>> = {
  app: { customer: 'user-agreement', privacy: 'privacy-policy' },
  ota: { customer: 'ota-terms' },
};

interface Wanted {
  type?: string;
  applicationType?: string;
}

/**
 * The style is put in by a function, because a plain replacement text would give `$` signs in the
 * CSS a special meaning. Only the first link to a style sheet is replaced.
 */
async function textOf(name: string) {
  const [text, style] = await Promise.all(
    [`agreements/${name}.html`, 'page.css'].map((file) =>
      readFile(path.resolve('cloud/pages', file), 'utf8'),
    ),
  );
  // The app shows the text by itself, where a link to the style leads nowhere.
  return text.replace(/<link rel="stylesheet".*?>/, () => `<style>${style}</style>`);
}

function agreementText({ type = '', applicationType = 'app' }: Wanted) {
  const name = documents[applicationType]?.[type];
  if (!name) throw new Refusal(404, '没有该协议');
  return textOf(name);
}

/** Every library that the app is built with, as its packages name themselves. */
async function packageRows() {
  const about = async (folder: string) =>
    JSON.parse(await readFile(path.resolve(folder, 'package.json'), 'utf8')) as {
      version: string;
      license?: string;
      dependencies: Record<string, string>;
    };
  // Only the direct `dependencies` are listed, not those for development. Each has to be
  // installed, as one unreadable `package.json` makes the whole request fail.
  const { dependencies } = await about('.');
  const rows = Object.keys(dependencies).map(async (name) => {
    const { version, license } = await about(`node_modules/${name}`);
    return `<li>${[name, version, license].filter(Boolean).join('　')}</li>`;
  });
  return (await Promise.all(rows)).join('\n');
}

const agreements: CloudPart = (app) => {
  const family = '/app/app-foundation/v1.0/privacy';
  app.get<{ Querystring: Wanted }>(`${family}/last`, async ({ query }) =>
    ok({ content: await agreementText(query) }),
  );
  app.get<{ Querystring: Wanted }>(`${family}/last-html`, async ({ query }, reply) =>
    reply.type('text/html; charset=utf-8').send(await agreementText(query)),
  );

  for (const list of ['personal-checklist', 'information-list']) {
    app.get(`${family}/${list}`, async () => ok(await textOf(list)));
  }
  app.get(`${family}/sdk`, async () => {
    const [text, rows] = await Promise.all([textOf('sdk'), packageRows()]);
    return ok(text.replace('<!-- packages -->', () => rows));
  });
};
export default agreements;
