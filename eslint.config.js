const expo = require('eslint-config-expo/flat');
const prettier = require('eslint-config-prettier');
const path = require('path');

/** The house, top floor first: a file imports from its own floor and the ones below, never from above. */
const floors = [
  'app',
  'pages',
  'components',
  'account',
  'digitalKey',
  'services',
  'store',
  'api',
  'core',
  'platform',
  'assets',
  'data',
];
const source = path.join(__dirname, 'src');

const floorOf = (file) => {
  const [floor] = path.relative(source, file).split(path.sep);
  return floors.indexOf(floor);
};

/** The area of the pages that a file belongs to. */
const areaOf = (file) => {
  const [floor, area, ...inside] = path.relative(source, file).split(path.sep);
  return floor === 'pages' && inside.length ? area : undefined;
};

const downwardImports = {
  create(context) {
    const own = floorOf(context.filename);
    const ownArea = areaOf(context.filename);
    const check = (node) => {
      const target = node.source?.value;
      if (own < 0 || typeof target !== 'string' || !/^(@\/|\.)/.test(target)) return;
      const file = target.startsWith('@/')
        ? path.join(source, target.slice(2))
        : path.resolve(path.dirname(context.filename), target);
      const other = floorOf(file);
      if (other >= 0 && other < own) {
        context.report({
          node,
          message: `${floors[own]} stands below ${floors[other]} and can't import it.`,
        });
      }
      const area = areaOf(file);
      if (ownArea && area && area !== ownArea) {
        context.report({
          node,
          message: `${ownArea} and ${area} are areas of their own: what both need stands on a floor below.`,
        });
      }
    };
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    };
  },
};

/** React Native's own pictures stay away for good when they could not be had. */
const picturesFromTheCloud = {
  create(context) {
    const names = new Set(['Animated.Image']);
    const nameOf = ({ type, name, object, property }) =>
      type === 'JSXMemberExpression' ? `${object.name}.${property.name}` : name;
    return {
      'ImportDeclaration[source.value="react-native"] > ImportSpecifier[imported.name=/^Image(Background)?$/]':
        ({ local }) => void names.add(local.name),
      'JSXAttribute[name.name="source"] Property[key.name="uri"]'(node) {
        let element = node.parent;
        while (element.type !== 'JSXOpeningElement') element = element.parent;
        if (!names.has(nameOf(element.name))) return;
        context.report({ node, message: 'Use src/components/pictures/Image for a picture with an address.' });
      },
    };
  },
};

module.exports = [
  { ignores: ['node_modules/', '**/dist/', '.expo/', 'android/', 'ios/', 'test-results/'] },
  ...expo,
  {
    files: ['src/**/*.{ts,tsx}'],
    plugins: {
      house: {
        rules: { 'downward-imports': downwardImports, 'pictures-from-the-cloud': picturesFromTheCloud },
      },
    },
    rules: {
      'house/downward-imports': 'error',
      'house/pictures-from-the-cloud': 'error',
      // The icons are found through the package's exports, which the linter's resolver doesn't read.
      'import/no-unresolved': ['error', { ignore: ['^@tabler/icons-react-native/'] }],
      'no-restricted-imports': [
        'error',
        {
          paths: [
            {
              name: 'react-native',
              importNames: ['Text', 'TextInput', 'Modal', 'BackHandler', 'Alert'],
              message: 'Use src/components (Text, Overlay) and src/platform/backKey.',
            },
          ],
        },
      ],
    },
  },
  {
    files: ['*.js', 'plugins/*.js'],
    languageOptions: { globals: { __dirname: 'readonly', jest: 'readonly' } },
  },
  {
    files: ['src/components/Text.tsx', 'src/platform/**'],
    rules: { 'no-restricted-imports': 'off', 'house/pictures-from-the-cloud': 'off' },
  },
  {
    // Playwright's fixtures take an empty pattern and a function called `use`; neither is React's.
    files: ['e2e/**'],
    rules: { 'react-hooks/rules-of-hooks': 'off', 'no-empty-pattern': 'off' },
  },
  prettier,
];
