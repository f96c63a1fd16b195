const fs = require('node:fs');

/** Changes a package's source file, named from `node_modules` on. */
module.exports = (name, change) => {
  const file = require.resolve(name);
  const before = fs.readFileSync(file, 'utf8');
  const after = change(before);
  if (after === before) return;
  // A new file: package managers link the old one into several projects.
  fs.writeFileSync(`${file}.new`, after);
  fs.renameSync(`${file}.new`, file);
};
