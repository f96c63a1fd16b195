/**
 * Types the one codegen function used here, leaving each schema unknown.
 */
declare module '@react-native/codegen/lib/cli/combine/combine-js-to-schema' {
  export const combineSchemas: (files: string[], library: string) => { modules: Record<string, unknown> };
}
