/** Starts the local marketplace: `PORT`, and `PAGE_DIR` (built page) or `METRO` (address of the bundler). */
import { startSandbox } from './server';

const DEFAULT_PORT = 8080;

async function main(): Promise<void> {
  // `||` lets an empty PORT fall back to 8080 too; `Number('')` would give 0.
  const port = Number(process.env.PORT || DEFAULT_PORT);
  const sandbox = await startSandbox({
    port,
    pageDir: process.env.PAGE_DIR,
    metro: process.env.METRO,
  });
  console.log(`Sandbox ready: ${sandbox.url}`);
  // `finally` ends the process even when closing fails.
  const stop = () => sandbox.close().finally(() => process.exit(0));
  // With `once`, a second Ctrl+C during a slow close meets Node's default and ends the process at
  // once.
  process.once('SIGINT', stop);
  process.once('SIGTERM', stop);
}

main().catch((error: NodeJS.ErrnoException) => {
  const reasons: Record<string, string> = {
    EADDRINUSE: 'The port is taken. Choose another one with PORT=…',
    EACCES: 'This port needs more rights. Choose one above 1024 with PORT=…',
  };
  console.error(reasons[error.code ?? ''] ?? error);
  process.exit(1);
});
