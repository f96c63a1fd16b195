const minify = require('metro-minify-terser');

/**
 * Metro's own minifier. No method becomes an arrow function: in an async one with a default value the phones' engine
 * doesn't wait.
 *
 * A browser compiles what stands in brackets while a script still loads; without them it goes through the map's
 * megabyte once more, and only when the map is to show.
 */
module.exports = (options) => {
  const { compress, output } = options.config;
  const config = { ...options.config, compress: { ...compress, arrows: false } };
  if (/[\\/]maplibre-gl[\\/]/.test(options.filename)) config.output = { ...output, wrap_func_args: true };
  return minify({ ...options, config });
};
