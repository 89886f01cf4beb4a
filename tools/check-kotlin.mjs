// Compiles the app's own Kotlin code without an Android SDK: beside the sources of React Native and
// Expo, which lack much of what they need, so that only errors in the app's own files count. What a
// phone itself offers stands in tools/phone-api.
import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { delimiter, dirname, join } from 'node:path';
import { ensurePackages, giveUp, ROOT } from './setup.mjs';

const PACKAGES = join(ROOT, 'node_modules');
const REACT_NATIVE = 'node_modules/react-native/ReactAndroid/src/main/java';
const EXPO = 'node_modules/expo-modules-core/android/src';
const PHONE_API = 'tools/phone-api';
/** Hash of what was found to be in order. */
const CLEAN = join(PACKAGES, '.cache', 'nuvel', 'kotlin.txt');
const LIBRARIES = ['kotlin-stdlib', 'kotlin-reflect', 'kotlinx-coroutines-core-jvm'];

const read = (...path) => readFileSync(join(ROOT, ...path), 'utf8');

function kotlinFiles(folder) {
  return readdirSync(join(ROOT, folder), { recursive: true })
    .filter((name) => name.endsWith('.kt'))
    .map((name) => join(folder, name));
}

/** The folders of React Native that the code imports from. */
function importedFolders(code) {
  const imports = code.matchAll(/^import (com\.facebook\.[\w.]+)\.\w+$/gm);
  const folders = [...imports].map(([, name]) => join(REACT_NATIVE, ...name.split('.')));
  return [...new Set(folders)].filter((folder) => existsSync(join(ROOT, folder)));
}

/** Makes a Java file of each class in the list of what Android offers. */
function writeAndroidApi(folder) {
  const list = read(PHONE_API, 'android.txt').replace(/^#.*\n/gm, '');
  for (const part of list.split(/^package /m).slice(1)) {
    const [name] = part.split(';', 1);
    const path = join(folder, ...name.split('.'));
    mkdirSync(path, { recursive: true });
    for (const block of part.slice(name.length + 1).split(/^(?=[\w@])/m)) {
      const type = /(?:class|interface) (\w+)/.exec(block)?.[1];
      if (!type) continue;
      const members = block.replace(/(^|[{;}])(\s*)(?=[@\w])/g, '$1$2public ');
      const text = `package ${name};\nimport androidx.annotation.*;\n${members}`;
      writeFileSync(join(path, `${type}.java`), text);
    }
  }
}

/** The compiler's messages, each with the file it is about. */
function compile(files, folder) {
  const jar = (name) => join(PACKAGES, 'kotlin-compiler', 'lib', `${name}.jar`);
  const tool = ['kotlin-compiler'];
  const javaSources = [folder, join(ROOT, REACT_NATIVE), join(ROOT, EXPO, 'main', 'java')];
  const { stderr } = spawnSync(
    'java',
    [
      ...['-Xmx2g', '-XX:TieredStopAtLevel=1'],
      ...['-cp', [...tool, ...LIBRARIES].map(jar).join(delimiter)],
      'org.jetbrains.kotlin.cli.jvm.K2JVMCompiler',
      ...['-no-stdlib', '-no-reflect', '-nowarn', '-d', join(folder, 'out')],
      ...['-cp', LIBRARIES.map(jar).join(delimiter)],
      `-Xjava-source-roots=${javaSources.join(',')}`,
      ...files,
    ],
    { cwd: ROOT, encoding: 'utf8', maxBuffer: 1e9 },
  );
  return stderr.split(/^(?=\S+\.kt:\d+:\d+: )/m);
}

ensurePackages();
const { version } = JSON.parse(read('node_modules', 'kotlin-compiler', 'package.json'));
const catalogue = read('node_modules', 'react-native', 'gradle', 'libs.versions.toml');
const wanted = /^kotlin = "(.+)"$/m.exec(catalogue)?.[1];
if (version !== wanted) giveUp(`React Native builds with Kotlin ${wanted}: take that compiler.`);

const own = [...kotlinFiles('modules'), ...kotlinFiles(PHONE_API)];
const code = own.map((file) => read(file)).join('\n');
const state = createHash('sha256')
  .update([code, read(PHONE_API, 'android.txt'), read('package-lock.json')].join('\0'))
  .update(read('tools', 'check-kotlin.mjs'))
  .digest('hex');
if (existsSync(CLEAN) && readFileSync(CLEAN, 'utf8') === state) process.exit();

if (spawnSync('java', ['-version']).status !== 0) {
  console.log('There is no Java here: the Kotlin code was NOT checked.');
  process.exit();
}

const folder = mkdtempSync(join(tmpdir(), 'nuvel-kotlin-'));
process.on('exit', () => rmSync(folder, { recursive: true, force: true }));
writeAndroidApi(folder);
// As long as the compiler finds this fault, it finds others, too.
const planted = join(folder, 'Planted.kt');
writeFileSync(planted, 'val number: Int = "text"\n');

const libraries = [...importedFolders(code), join(EXPO, 'main'), join(EXPO, 'withoutCompose')];
const messages = compile([...own, planted, ...libraries.flatMap(kotlinFiles)], folder);
const faults = messages.filter((text) => own.some((file) => text.startsWith(`${file}:`)));
if (faults.length > 0) giveUp(faults.join('').trimEnd());
if (!messages.some((text) => text.startsWith(planted))) {
  giveUp(`The Kotlin compiler did not do its work:\n${messages.join('').slice(0, 2000)}`);
}
mkdirSync(dirname(CLEAN), { recursive: true });
writeFileSync(CLEAN, state);
