import net from 'node:net';
import { browserBuild, ensureBrowserApp, ensurePackages, giveUp, say, start, startBin } from './lib.mjs';

const dev = process.argv.includes('--dev');
const host = process.env.HOST ?? '127.0.0.1';

const isFree = (port) =>
  new Promise((resolve) => {
    const probe = net.createServer();
    probe.once('error', () => resolve(false));
    probe.listen(port, host, () => probe.close(() => resolve(true)));
  });

async function choosePort() {
  if (process.env.PORT) {
    const port = Number(process.env.PORT);
    if (!Number.isInteger(port) || port < 1 || port > 65535)
      giveUp(`PORT is no port number: ${process.env.PORT}`);
    if (!(await isFree(port))) giveUp(`Port ${port} is in use. Choose another: PORT=${port + 1} npm start`);
    return port;
  }
  return firstFree(8080);
}

async function firstFree(from) {
  for (let port = from; port < from + 100; port++) if (await isFree(port)) return port;
  return giveUp(`No free port between ${from} and ${from + 99}. Name one: PORT=… npm start`);
}

// Said before the minutes of installing and building, not after them.
if (process.env.PORT) await choosePort();
await ensurePackages();
const outDir = process.env.APP_DIR ?? 'dist';
if (!dev) await ensureBrowserApp({ outDir });
const port = await choosePort();
const bundlerPort = dev ? await firstFree(port + 1) : undefined;

say('Starting the local cloud');
// Without the second one each restart would wipe the bundler's lines off the terminal.
const watch = dev ? ['--watch', '--watch-preserve-output'] : [];
const cloud = start(process.execPath, [...watch, '--import', 'tsx', 'cloud/main.ts'], {
  env: {
    HOST: host,
    PORT: String(port),
    APP_DIR: outDir,
    // The same host as the frame's: browsers keep a foreign page in a frame from its storage.
    ...(dev ? { APP_ORIGIN: `http://${host}:${bundlerPort}` } : {}),
  },
});
cloud.on('exit', (code) => process.exit(code ?? 1));

if (dev) {
  const address = `http://${host}:${port}`;
  // Others may come in only when the cloud lets them in too.
  const reach = ['127.0.0.1', 'localhost'].includes(host) ? '--localhost' : '--lan';
  const bundler = startBin('expo', ['start', '--web', reach, '--port', String(bundlerPort)], {
    env: {
      ...browserBuild,
      BROWSER: 'none',
      LOCAL_CLOUD: address,
      EXPO_PUBLIC_DEV_SOCKET_HOST: address,
    },
  });
  bundler.on('exit', (code) => process.exit(code ?? 1));
}
