const minify = require('metro-minify-terser');

/**
 * Metro's own minifier. A browser compiles what stands in brackets while a script still loads; without them it goes
 * through the map's megabyte once more, and only when the map is to show.
 */
module.exports = (options) => {
  if (!/[\\/]maplibre-gl[\\/]/.test(options.filename)) return minify(options);
  const { config } = options;
  return minify({ ...options, config: { ...config, output: { ...config.output, wrap_func_args: true } } });
};
