const NEEDED = `
  Object.hasOwn = Object.hasOwn || ((owner, key) => Object.prototype.hasOwnProperty.call(owner, key));
  if (!Array.prototype.at) {
    Object.defineProperty(Array.prototype, 'at', {
      value(index) {
        return this[index < 0 ? this.length + index : index];
      },
    });
  }
`;

/**
 * Phones that were never updated show web pages as Chromium did before version 93, which lacks what the map's library
 * relies on. The library's shared part runs in the page and, as text, in its worker: so it brings what is missing.
 */
module.exports = ({ template }) => {
  let isDone;
  return {
    pre() {
      isDone = false;
    },
    visitor: {
      CallExpression({ node: { callee, arguments: parts } }) {
        if (callee.name !== 'define' || parts[0]?.value !== 'shared') return;
        parts[2].body.body.unshift(...template.statements(NEEDED)());
        isDone = true;
      },
    },
    post() {
      if (!isDone) throw new Error("The map's library has changed: it no longer has a shared part");
    },
  };
};
