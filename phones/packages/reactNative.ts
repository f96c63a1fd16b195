/*
 * Turns the specs that packages write for React Native's code generator into plain tables: native
 * modules with their functions and events, and views with the kind of each prop. Each installed
 * package whose package.json has a `codegenConfig` is read file by file, and `add` sorts the
 * schemas found: a module stays only if `carriedOut` met its interface in the platform's native
 * code, a view unless it excludes that platform. `kindOf` translates the types of props,
 * parameters and results alike.
 */
import path from 'node:path';
import { combineSchemas } from '@react-native/codegen/lib/cli/combine/combine-js-to-schema';
import type { Kind, NativeFunction } from '../kinds';
import type { Platform } from '../phone';
import { filesIn, modulesDir, packages, read } from './files';

export interface NativeModule {
  functions: Record<string, NativeFunction>;
  events: string[];
}

/** What React Native's own code generator reads in a package's sources. */
interface Annotation {
  type: string;
  name?: string;
  typeAnnotation?: Annotation;
  returnTypeAnnotation?: Annotation;
  elementType?: Annotation;
  memberType?: string;
  options?: unknown[];
  properties?: { name: string; typeAnnotation: Annotation }[];
  params?: { name: string; optional: boolean; typeAnnotation: Annotation }[];
}
interface Member {
  name: string;
  typeAnnotation: Annotation;
}
interface Described {
  type: 'Component' | 'NativeModule';
  moduleName: string;
  spec: { methods: Member[]; eventEmitters: Member[] };
  components: Record<string, { paperComponentName?: string; excludedPlatforms?: string[]; props: Member[] }>;
}

function kindOf({
  type,
  name,
  memberType,
  options,
  elementType,
  properties,
  typeAnnotation,
}: Annotation): Kind {
  if (type === 'NullableTypeAnnotation') return kindOf(typeAnnotation!);
  // Must come before the tests of the type's beginning: a `StringEnumTypeAnnotation` with options
  // would otherwise match `^String` and lose its words.
  if (options) return { words: options };
  if (name === 'ColorPrimitive') return 'colour';
  if (name === 'RootTag') return 'number';
  if (type === 'ArrayTypeAnnotation') return elementType ? { each: kindOf(elementType) } : 'array';
  if (type === 'ObjectTypeAnnotation' && properties) {
    return {
      fields: Object.fromEntries(properties.map((field) => [field.name, kindOf(field.typeAnnotation)])),
    };
  }
  // An enum is judged by its `memberType`. The tests below match beginnings only, so
  // `Int32TypeAnnotation` gives 'number'.
  const told = type === 'EnumDeclaration' ? memberType! : type;
  if (/^(Number|Double|Float|Int32)/.test(told)) return 'number';
  if (/^String/.test(told)) return 'string';
  if (/^Boolean/.test(told)) return 'boolean';
  if (/^Function/.test(told)) return 'function';
  if (/^(GenericObject|TypeAlias)/.test(told)) return 'object';
  return 'anything';
}

/**
 * Kinds without an entry, such as 'colour' or 'anything', give undefined.
 */
const nothings: Partial<Record<string, unknown>> = {
  array: [],
  boolean: false,
  number: 0,
  object: {},
  string: '',
};

function nothingOf(annotation: Annotation) {
  // Asked before `kindOf`, which unwraps a nullable type and would turn a nullable string into ''
  // instead of null.
  if (/^(Nullable|Void)/.test(annotation.type)) return null;
  const kind = kindOf(annotation);
  return typeof kind === 'string' ? nothings[kind] : 'each' in kind ? [] : {};
}

function functionOf({ typeAnnotation }: Member): NativeFunction {
  // The function type may be wrapped in another annotation; parameters and result then lie one
  // level deeper.
  const { params = [], returnTypeAnnotation } = typeAnnotation.typeAnnotation ?? typeAnnotation;
  // `Promise<number>` gives `isAsync` true and `nothing` 0, taken from `elementType`. A promise
  // without one falls back to its own annotation, whose kind is 'anything', so `nothing` is
  // undefined.
  const isAsync = returnTypeAnnotation!.type === 'PromiseTypeAnnotation';
  return {
    isAsync,
    nothing: nothingOf((isAsync && returnTypeAnnotation!.elementType) || returnTypeAnnotation!),
    parameters: params.map(({ name, optional, typeAnnotation: type }) => ({
      name,
      kind: kindOf(type),
      optional: optional || type.type === 'NullableTypeAnnotation',
    })),
  };
}

const nativeSources = {
  android: ['android/src', 'ReactAndroid/src', 'ReactCommon', 'Common'],
  ios: ['ios', 'apple', 'React', 'Libraries', 'ReactCommon', 'Common'],
};

/** A phone has only those modules whose generated interface some native code of its own carries out. */
function carriedOut(folder: string, platform: Platform) {
  const files = nativeSources[platform].flatMap((part) =>
    filesIn(path.join(folder, part), /\.(java|kt|h|mm|swift)$/),
  );
  // `match` gives null for a file without such a name, hence the empty list.
  return new Set(files.flatMap((file) => read(file).match(/\bNative\w+Spec\b/g) ?? []));
}

const moduleOf = ({ spec }: Described): NativeModule => ({
  functions: Object.fromEntries(spec.methods.map((method) => [method.name, functionOf(method)])),
  events: spec.eventEmitters.map((event) => event.name),
});

/** The native modules and views of React Native and all packages that are written for it. */
export function readReactNative(platform: Platform) {
  const modules: Record<string, NativeModule> = {};
  const views: Record<string, Record<string, Kind>> = {};

  const add = (described: Described, interfaces: Set<string>, file: string) => {
    const { type, moduleName, components } = described;
    if (type === 'NativeModule') {
      // For a module `Foo` in `NativeFoo.ts` these are `NativeFooSpec` and `FooSpec`; either one
      // is enough.
      const names = [path.parse(file).name, moduleName].map((name) => `${name}Spec`);
      if (names.some((name) => interfaces.has(name))) modules[moduleName] = moduleOf(described);
      return;
    }
    for (const [name, { paperComponentName, excludedPlatforms = [], props }] of Object.entries(components)) {
      // A spec may write `iOS` where the platform is `ios`.
      if (excludedPlatforms.some((excluded) => excluded.toLowerCase() === platform)) continue;
      const takes = Object.fromEntries(props.map((prop) => [prop.name, kindOf(prop.typeAnnotation)]));
      // Both names share one record; without a paper name the same key is just set twice.
      for (const each of [name, paperComponentName ?? name]) views[each] = takes;
    }
  };

  for (const name of packages) {
    const folder = path.join(modulesDir, name);
    const { codegenConfig } = JSON.parse(read(path.join(folder, 'package.json')));
    if (!codegenConfig) continue;
    const interfaces = carriedOut(folder, platform);
    for (const { jsSrcsDir = '.' } of codegenConfig.libraries ?? [codegenConfig]) {
      for (const file of filesIn(path.join(folder, jsSrcsDir), /(?<!\.d)\.(js|tsx?)$/)) {
        // One file at a time, because `add` needs to know which file a schema came from.
        const { modules: found } = combineSchemas([file], name);
        for (const described of Object.values(found)) add(described as Described, interfaces, file);
      }
    }
  }
  return { modules, views };
}
