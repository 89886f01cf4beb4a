/** As long as Playwright waits for what it expects. */
const PATIENCE_MS = 10_000;
const LOOK_MS = 30;

export const wait = (ms: number) => new Promise<void>((done) => setTimeout(done, ms));

/** Tries until `work` complains no more; its last complaint then names the journey's own line. */
export async function until<T>(work: () => T | Promise<T>, timeout = PATIENCE_MS): Promise<T> {
  const asked = new Error();
  const end = Date.now() + timeout;
  for (;;) {
    try {
      return await work();
    } catch (complaint) {
      if (Date.now() > end) throw told(complaint, asked);
    }
    await wait(LOOK_MS);
  }
}

function told(complaint: unknown, asked: Error): unknown {
  if (!(complaint instanceof Error)) return complaint;
  const lines = asked.stack?.split('\n').slice(1) ?? [];
  const own = lines.filter((line) => !line.includes(__dirname));
  complaint.stack = [`${complaint.name}: ${complaint.message}`, ...own].join('\n');
  return complaint;
}
