const fs = require('fs');

const encodings = { fileText: 'utf8', fileData: 'base64' };

/**
 * `fileText('package/file')` becomes the file's text and `fileData('package/file')` its bytes in base 64: for the pages
 * in the app's web views, which find no files beside them.
 */
module.exports = ({ types }) => ({
  visitor: {
    CallExpression(path) {
      const {
        callee,
        arguments: [name],
      } = path.node;
      const encoding = types.isIdentifier(callee) && encodings[callee.name];
      if (!encoding) return;
      path.replaceWith(types.stringLiteral(fs.readFileSync(require.resolve(name.value), encoding)));
    },
  },
});
