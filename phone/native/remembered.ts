import { mkdirSync, readFileSync, renameSync, statSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';

/**
 * What takes seconds to read from the installed packages, kept beside them until they, or the `reader`
 * (the file that knows how to read them), change.
 */
export function remembered<T>(project: string, reader: string, read: () => T): T {
  const modules = join(project, 'node_modules');
  const stamp = [reader, join(modules, '.package-lock.json')]
    .map((file) => statSync(file).mtimeMs)
    .join();
  const folder = join(modules, '.cache', 'phone');
  const file = join(folder, `${basename(reader)}.json`);
  try {
    const kept = JSON.parse(readFileSync(file, 'utf8'));
    if (kept.stamp === stamp) return kept.value;
  } catch {
    // Not there yet.
  }
  const value = read();
  mkdirSync(folder, { recursive: true });
  // Others may read at the same time.
  const fresh = `${file}.${process.pid}`;
  writeFileSync(fresh, JSON.stringify({ stamp, value }));
  renameSync(fresh, file);
  return value;
}
