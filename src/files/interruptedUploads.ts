import { onOwnerGone } from '@/core/personalMemory';
import { deviceList } from '@/device/deviceList';
import type { UploadItem, UploadQueue } from './uploadQueue';

type Waiting = UploadItem & { keptAs: string };

/** Some belong to what is never opened again. */
const MOST_FILES = 50;

/** Files that were not uploaded yet, by what they are for. */
const waiting = deviceList('chat-uploads.v1', (stored) => stored as Waiting, {
  pauseMs: 600,
  forgetOn: onOwnerGone,
});

const ofLastRun = waiting.read.then(() => waiting.store.getState());

/**
 * The phone may end the app before they are uploaded: then they are there as failed, as what they are
 * for would else go out without them. Gives the end of it.
 */
export function outliveTheApp(keptAs: string, queue: UploadQueue): () => void {
  const isOwn = (file: Waiting) => file.keptAs === keptAs;
  let kept: string | undefined;
  const keep = () => {
    const own = queue.items().map((file) => ({ ...file, keptAs }));
    const now = own.map(({ id, error }) => [id, error]).join();
    // How far each one has come is nothing to write down.
    if (now === kept) return;
    kept = now;
    waiting.change((held) => [...held.filter((file) => !isOwn(file)), ...own].slice(-MOST_FILES));
  };
  void ofLastRun.then((left) => {
    const held = waiting.store.getState();
    queue.bringBack(left.filter((file) => isOwn(file) && held.includes(file)));
  });
  const stop = queue.subscribe(keep);
  return () => {
    stop();
    keep();
  };
}
