import { onOwnerGone } from '@/core/personalMemory';
import { deviceList } from '@/device/deviceList';
import type { UploadItem, UploadMemory } from './uploadQueue';

type Waiting = UploadItem & { keptAs: string };

/** Some belong to what is never opened again. */
const MOST_FILES = 50;

/**
 * Files that were not uploaded yet, by what they are for. Written later than the drafts that they join:
 * if the app ends in between, a file is there twice, and never lost.
 */
const waiting = deviceList('chat-uploads.v1', (stored) => stored as Waiting, {
  pauseMs: 1000,
  forgetOn: onOwnerGone,
});

/** So far in this run. */
let ownersGone = 0;
onOwnerGone(() => {
  ownersGone += 1;
});

/** The same thing may be open on another tab, which uploads it. */
const isUnderWay = ({ controller }: Waiting) => controller?.signal?.aborted === false;

/**
 * Files outlive their sheet, their screen and the app, as the text that they belong to does. Else it
 * would go out without them, unasked.
 */
export function uploadMemory(keptAs: string): UploadMemory {
  const before = ownersGone;
  let noted = '';
  return {
    async recall() {
      await waiting.read;
      return waiting.store.getState().filter((file) => file.keptAs === keptAs && !isUnderWay(file));
    },
    note(items) {
      const now = items.map(({ id, status, copy }) => [id, status, copy]).join();
      // How far each one has come is nothing to write down.
      if (now === noted || before !== ownersGone) return;
      noted = now;
      const own = items.map((file) => ({ ...file, keptAs }));
      waiting.change((held) =>
        [...held.filter((file) => file.keptAs !== keptAs), ...own].slice(-MOST_FILES),
      );
    },
  };
}
