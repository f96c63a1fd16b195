/** The map's library hands parts of its own code to a worker as text: compiled anew, they would miss their helpers. */
const isMapLibrary = (file) => /maplibre-gl/.test(file ?? '');
const holdsFiles = (file) => /pdf[\\/]files\.ts$/.test(file ?? '');

module.exports = (api) => {
  api.cache(true);
  return {
    overrides: [
      { exclude: isMapLibrary, presets: ['babel-preset-expo'] },
      { test: isMapLibrary, plugins: ['./plugins/olderWebViews'] },
      { test: holdsFiles, plugins: ['./plugins/fileInCode'] },
    ],
  };
};
