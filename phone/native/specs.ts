// The contracts between JavaScript and native code, read from the packages' own declarations with the
// same generator that makes the Java and C++ interfaces of a real build.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { remembered } from './remembered';

export type Kind = 'string' | 'number' | 'boolean' | 'array' | 'object' | 'function';

export interface Method {
  params: { kind: Kind; nullable: boolean }[];
  returns: 'promise' | 'value' | 'nothing';
}

export interface Specs {
  modules: Record<string, { methods: Record<string, Method>; emitters: string[] }>;
  /** What each prop of a generated view takes. */
  views: Record<string, Record<string, Kind | undefined>>;
}

/** As the generator's parsers give it. */
interface Type {
  type: string;
  name?: string;
  memberType?: string;
  typeAnnotation?: Type;
  types?: Type[];
}
type Aliases = Record<string, Type>;
interface Signature {
  params: { typeAnnotation: Type; optional: boolean }[];
  returnTypeAnnotation: Type;
}
interface MethodSchema {
  name: string;
  /** Methods that may be missing wrap theirs. */
  typeAnnotation: Signature | { typeAnnotation: Signature };
}
type Schema =
  | {
      type: 'Component';
      components: Record<string, { props: { name: string; typeAnnotation: Type }[] }>;
    }
  | {
      type: 'NativeModule';
      moduleName: string;
      aliasMap: Aliases;
      excludedPlatforms?: string[];
      spec: { methods: MethodSchema[]; eventEmitters: { name: string }[] };
    };
interface Parser {
  parseFile: (file: string) => { modules: Record<string, Schema> };
}

const SPEC_FILE = /(^|\/)(Native[^/]*|[^/]*NativeComponent)\.(js|ts|tsx)$/;
const NOT_FOR_ANDROID = /\.(ios|windows|macos|web)\.|(^|\/)(__[^/]*|node_modules)\//;

/** Folders of all packages that bring generated native interfaces. */
function specFolders(project: string): string[] {
  const modules = join(project, 'node_modules');
  const names = readdirSync(modules).flatMap((name) =>
    name.startsWith('@')
      ? readdirSync(join(modules, name)).map((inner) => join(name, inner))
      : [name],
  );
  const folders = names.flatMap((name) => {
    const manifest = join(modules, name, 'package.json');
    if (!existsSync(manifest)) return [];
    const { codegenConfig } = JSON.parse(readFileSync(manifest, 'utf8'));
    return codegenConfig?.jsSrcsDir ? [join(modules, name, codegenConfig.jsSrcsDir)] : [];
  });
  return [join(modules, 'react-native/src/private'), ...folders].filter(existsSync);
}

/** The kind of Java parameter that the generator makes of a type. */
function kindOf(
  { type, name = '', memberType, typeAnnotation, types }: Type,
  aliases: Aliases,
): Kind {
  switch (type) {
    case 'NullableTypeAnnotation':
      return kindOf(typeAnnotation!, aliases);
    case 'TypeAliasTypeAnnotation':
      return kindOf(aliases[name]!, aliases);
    case 'UnionTypeAnnotation':
      return kindOf(types![0]!, aliases);
    case 'EnumDeclaration':
    case 'EnumDeclarationWithMembers':
      return memberType === 'NumberTypeAnnotation' ? 'number' : 'string';
    case 'ReservedTypeAnnotation':
      return 'number';
  }
  const [kind] = /^(string|boolean|array|function)/i.exec(type) ?? [];
  if (kind) return kind.toLowerCase() as Kind;
  return /^(Number|Float|Double|Int32)/.test(type) ? 'number' : 'object';
}

function methodOf({ typeAnnotation }: MethodSchema, aliases: Aliases): Method {
  const { params, returnTypeAnnotation: given } =
    'params' in typeAnnotation ? typeAnnotation : typeAnnotation.typeAnnotation;
  const { type } = given.type === 'NullableTypeAnnotation' ? given.typeAnnotation! : given;
  return {
    params: params.map(({ typeAnnotation: param, optional }) => ({
      kind: kindOf(param, aliases),
      nullable: optional || param.type === 'NullableTypeAnnotation',
    })),
    returns:
      type === 'PromiseTypeAnnotation'
        ? 'promise'
        : type === 'VoidTypeAnnotation'
          ? 'nothing'
          : 'value',
  };
}

function readSpecs(project: string): Specs {
  const load = createRequire(join(project, 'node_modules/react-native/package.json'));
  const { FlowParser } = load('@react-native/codegen/lib/parsers/flow/parser');
  const { TypeScriptParser } = load('@react-native/codegen/lib/parsers/typescript/parser');
  const flow: Parser = new FlowParser();
  const typeScript: Parser = new TypeScriptParser();
  const specs: Specs = { modules: {}, views: {} };
  for (const folder of specFolders(project)) {
    for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
      if (!SPEC_FILE.test(name) || NOT_FOR_ANDROID.test(name)) continue;
      const file = join(folder, name);
      if (!/TurboModule|codegenNativeComponent/.test(readFileSync(file, 'utf8'))) continue;
      const { modules } = (name.endsWith('.js') ? flow : typeScript).parseFile(file);
      for (const schema of Object.values(modules)) add(specs, schema);
    }
  }
  return specs;
}

function add({ modules, views }: Specs, schema: Schema) {
  if (schema.type === 'Component') {
    for (const [name, { props }] of Object.entries(schema.components)) {
      views[name] = Object.fromEntries(
        props.map((prop) => [prop.name, generatedKinds[prop.typeAnnotation.type]]),
      );
    }
  } else if (!schema.excludedPlatforms?.includes('android')) {
    const { moduleName, aliasMap, spec } = schema;
    modules[moduleName] = {
      methods: Object.fromEntries(spec.methods.map((one) => [one.name, methodOf(one, aliasMap)])),
      emitters: spec.eventEmitters.map((one) => one.name),
    };
  }
}

/** Colours, pictures and the like take several kinds. */
const generatedKinds: Record<string, Kind> = {
  BooleanTypeAnnotation: 'boolean',
  StringTypeAnnotation: 'string',
  StringEnumTypeAnnotation: 'string',
  DoubleTypeAnnotation: 'number',
  FloatTypeAnnotation: 'number',
  Int32TypeAnnotation: 'number',
  ArrayTypeAnnotation: 'array',
  ObjectTypeAnnotation: 'object',
};

export const loadSpecs = (project: string): Specs =>
  remembered(project, __filename, () => readSpecs(project));
