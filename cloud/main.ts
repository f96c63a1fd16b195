import path from 'node:path';
import { roleOf } from './company';
import { samplePassword } from './company/people';
import { createCloud } from './server';

const host = process.env.HOST ?? '127.0.0.1';
const port = Number(process.env.PORT ?? 8080);

const app = await createCloud({
  appDir: path.resolve(process.env.APP_DIR ?? 'dist'),
  appOrigin: process.env.APP_ORIGIN,
  fleet: Number(process.env.FLEET) || undefined,
});
const url = await app.listen({ host, port });
process.send?.({ url });

const samples = app.cloud.company.accounts.slice(0, 6);
console.log(
  [
    `\nOpen ${url}`,
    `\nSample sign-ins, all with the password ${samplePassword}:`,
    ...samples.map((account) => `  ${account.phone}  ${roleOf(account)}`),
    '\nCodes sent by text message show beside the app. Ctrl-C ends it.\n',
  ].join('\n'),
);

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(signal, () => void app.close().then(() => process.exit(0)));
}
