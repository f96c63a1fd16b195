import fs from 'node:fs';
import ts from 'typescript';

/**
 * Async arrow functions with default, rest or destructured parameters, in which the phones' engine doesn't wait at
 * `await`. The compiler rewrites those of the sources, but a minifier may make new ones.
 */
export function unawaitedArrows(bundle: string) {
  const source = ts.createSourceFile(bundle, fs.readFileSync(bundle, 'utf8'), ts.ScriptTarget.Latest);
  const places: string[] = [];
  const visit = (node: ts.Node) => {
    if (ts.isArrowFunction(node) && node.modifiers?.some(({ kind }) => kind === ts.SyntaxKind.AsyncKeyword)) {
      const isPlain = node.parameters.every(
        ({ name, initializer, dotDotDotToken }) => ts.isIdentifier(name) && !initializer && !dotDotDotToken,
      );
      const { line, character } = source.getLineAndCharacterOfPosition(node.getStart(source));
      if (!isPlain) places.push(`index.js:${line + 1}:${character + 1}`);
    }
    ts.forEachChild(node, visit);
  };
  visit(source);
  return places;
}
