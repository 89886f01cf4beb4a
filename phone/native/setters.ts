// What the phone's views take for each prop, read from the Java and Kotlin sources of their managers
// (@ReactProp) and from the generated interfaces. A value of another kind ends the app there:
// ViewManagersPropertyCache casts it and nobody catches the exception.
import { readdirSync, readFileSync } from 'node:fs';
import { join, parse } from 'node:path';
import type { ViewProps } from '../tree';
import { remembered } from './remembered';
import type { Kind, Specs } from './specs';

const FOLDERS = [
  'react-native/ReactAndroid/src/main/java/com/facebook/react/uimanager',
  'react-native/ReactAndroid/src/main/java/com/facebook/react/views',
  'react-native-svg/android/src/main/java',
  'react-native-webview/android/src/main/java',
  'react-native-safe-area-context/android/src/main/java',
];

/** Whose manager sets the props of a view, besides the base that all share. */
const MANAGERS: Record<string, string> = {
  RCTView: 'ReactViewManager',
  RCTText: 'ReactTextViewManager',
  RCTImageView: 'ReactImageManager',
  RCTScrollView: 'ReactScrollViewManager',
  AndroidHorizontalScrollView: 'ReactHorizontalScrollViewManager',
  AndroidTextInput: 'ReactTextInputManager',
  AndroidSwitch: 'ReactSwitchManager',
  AndroidSwipeRefreshLayout: 'SwipeRefreshLayoutManager',
  AndroidProgressBar: 'ReactProgressBarViewManager',
  RCTModalHostView: 'ReactModalHostManager',
};

type PropKind = Kind | 'colour';
type Kinds = Record<string, PropKind | undefined>;

/** The setter below an annotation: its options and its parameters. */
const PROP =
  /@ReactProp(?:Group)?\(([\s\S]*?)\)\s*\n(?:\s*(?:@|\/\/).*\n)*\s*(?:(?:public|protected|internal|open|override|final|private)\s+)*(?:fun|void)\s+\w+\s*\(([^)]*)\)/g;
const CONSTANT = /(?:const val|static final String) (\w+)(?:: String)? = "([^"]+)"/g;

const constantsIn = (source: string) =>
  new Map([...source.matchAll(CONSTANT)].map(([, name, value]) => [name, value]));

const KINDS: Record<string, Kind> = {
  string: 'string',
  boolean: 'boolean',
  float: 'number',
  double: 'number',
  int: 'number',
  integer: 'number',
  readablearray: 'array',
  readablemap: 'object',
};

/** Kotlin writes "name: Type?", Java "@Nullable Type name". */
function kindOf(parameter: string): Kind | undefined {
  const [, kotlin] = /:\s*(\w+)\??$/.exec(parameter) ?? [];
  const type = kotlin ?? parameter.replace(/@\w+\s+|final /g, '').split(' ')[0];
  return KINDS[type?.toLowerCase() ?? ''];
}

function kindsIn(source: string, shared: Map<string | undefined, string | undefined>): Kinds {
  const constants = new Map([...shared, ...constantsIn(source)]);
  const kinds: Kinds = {};
  for (const [, options = '', parameters = ''] of source.matchAll(PROP)) {
    const isColour = /customType\s*=\s*"\w*Color"/.test(options);
    const last = parameters
      .split(',')
      .map((one) => one.trim())
      .findLast(Boolean);
    const kind = last ? kindOf(last) : undefined;
    const names = options.replace(/customType\s*=\s*"\w+"/, '');
    for (const [, text, constant] of names.matchAll(/"([^"]+)"|\b([A-Z][A-Z_]+)\b/g)) {
      const name = text ?? constants.get(constant);
      if (name && last) kinds[name] = isColour && kind !== 'array' ? 'colour' : kind;
    }
  }
  return kinds;
}

function readSetters(project: string): Record<string, Kinds> {
  const modules = join(project, 'node_modules');
  const shared = constantsIn(readFileSync(join(modules, FOLDERS[0]!, 'ViewProps.kt'), 'utf8'));
  const managers: Record<string, Kinds> = {};
  for (const folder of FOLDERS.map((one) => join(modules, one))) {
    for (const file of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
      if (!/Manager\.(kt|java)$/.test(file)) continue;
      managers[parse(file).name] = kindsIn(readFileSync(join(folder, file), 'utf8'), shared);
    }
  }
  return managers;
}

const FITS: Record<PropKind, (value: unknown) => boolean> = {
  string: (value) => typeof value === 'string',
  number: (value) => typeof value === 'number' && !Number.isNaN(value),
  boolean: (value) => typeof value === 'boolean',
  array: Array.isArray,
  object: (value) => typeof value === 'object' && !Array.isArray(value),
  function: () => true,
  // A number, or the name of one of the system's.
  colour: (value) => typeof value === 'number' || typeof value === 'object',
};

/** Names each prop that the phone's view would choke on. */
export function propChecker(project: string, { views }: Specs) {
  const managers = remembered(project, __filename, () => readSetters(project));
  const tables = new Map<string, Kinds>();

  return (viewName: string, props: ViewProps): string[] => {
    let table = tables.get(viewName);
    if (!table) {
      const own = managers[MANAGERS[viewName] ?? ''];
      table = { ...managers.BaseViewManager, ...own, ...views[viewName] };
      tables.set(viewName, table);
    }
    const wrong: string[] = [];
    for (const [name, value] of Object.entries(props)) {
      const kind = table[name];
      if (value !== null && kind && !FITS[kind](value)) {
        wrong.push(`${viewName}.${name} = ${JSON.stringify(value)}`);
      }
    }
    return wrong;
  };
}
