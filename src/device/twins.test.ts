import { readdirSync } from 'node:fs';

// The bundler tries every file of one ending before the next, so "x.ts" hides "x.web.tsx" and a
// browser would get the phone's side.
it('gives both sides of a capability the same ending', () => {
  const files = readdirSync(__dirname);
  const misplaced = files.filter((name) => {
    const [, capability, ending] = /^(.+)\.web\.(tsx?)$/.exec(name) ?? [];
    return capability && !files.includes(`${capability}.${ending}`);
  });
  expect(files.some((name) => name.includes('.web.'))).toBe(true);
  expect(misplaced).toEqual([]);
});
