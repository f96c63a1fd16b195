const path = require('path');
const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);

// The local cloud and the browser journeys are Node programs: Metro need not watch them.
config.resolver.blockList = [/[\\/](cloud|e2e|phones|dist|scripts|bench|art)[\\/].*/].map(
  (pattern) => new RegExp(`^${__dirname.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')}${pattern.source}`),
);

// A module runs when something of it is first used: a start runs only what it shows.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: false, inlineRequires: true },
});

config.transformer.minifierPath = require.resolve('./scripts/minify.cjs');

// The reader of QR codes in the browser is a program of its own.
config.resolver.assetExts.push('wasm');

// All checkouts on a machine share one cache, but what is built has the settings and the map page's full path
// written into it: it is good only for the same ones.
config.cacheVersion = JSON.stringify([
  __dirname,
  ...Object.entries(process.env)
    .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
    .sort(),
]);

// echarts imports tslib's CommonJS build through an ES module wrapper that Metro can't follow.
const tslib = path.join(path.dirname(require.resolve('tslib/package.json')), 'tslib.es6.js');
const resolve = config.resolver.resolveRequest;
config.resolver.resolveRequest = (context, name, platform) => {
  if (name === 'tslib') return { type: 'sourceFile', filePath: tslib };
  return (resolve ?? context.resolveRequest)(context, name, platform);
};

// `npm run dev`: the page comes from here, everything that the cloud answers from the local one behind it.
const cloud = process.env.LOCAL_CLOUD;
if (cloud) {
  const http = require('http');
  const answeredByCloud =
    /^\/(api|app|app-api|dv207|key-service|map|object-storage|pages|pictures|sim|static)\//;
  config.server.enhanceMiddleware = (metro) => (request, response, next) => {
    if (!answeredByCloud.test(request.url)) return metro(request, response, next);
    const { method, headers } = request;
    const forwarded = http.request(cloud + request.url, { method, headers }, (answer) => {
      response.writeHead(answer.statusCode, answer.headers);
      answer.pipe(response);
    });
    forwarded.on('error', () => response.destroy());
    request.pipe(forwarded);
  };
}

module.exports = config;
