import { encodedAddress } from './encodedAddress';

test.each([
  ['手册 [1].pdf', '%E6%89%8B%E5%86%8C%20%5B1%5D.pdf'],
  ['%E6%89%8B%20(1).pdf?id=1&name=a%2Fb', '%E6%89%8B%20(1).pdf?id=1&name=a%2Fb'],
  ['100%.pdf', '100%25.pdf'],
])('%s is loaded as %s', (name, encoded) =>
  expect(encodedAddress(`https://host/${name}`)).toBe(`https://host/${encoded}`),
);
