// The app's code. All phones of a process share one parsed copy, as parsing takes as long as a start.
import { readFileSync } from 'node:fs';
import { Script } from 'node:vm';

const scripts = new Map<string, Script>();
const modules = new Map<string, number>();

export function scriptOf(bundle: string): Script {
  let script = scripts.get(bundle);
  if (!script) {
    script = new Script(readFileSync(bundle, 'utf8'), { filename: 'index.android.bundle' });
    scripts.set(bundle, script);
  }
  return script;
}

/** The number of the module that exports this name; only a bundle that is not minified tells it. */
export function moduleOf(bundle: string, name: string): number {
  const key = `${bundle} ${name}`;
  let id = modules.get(key);
  if (id === undefined) {
    const text = readFileSync(bundle, 'utf8');
    const at = text.search(new RegExp(`defineProperty\\(exports, "${name}"|exports\\.${name} = `));
    const end = at < 0 ? null : /\n\},(\d+),\[/.exec(text.slice(at));
    if (!end) throw new Error(`Nothing in the bundle exports ${name}`);
    id = Number(end[1]);
    modules.set(key, id);
  }
  return id;
}
