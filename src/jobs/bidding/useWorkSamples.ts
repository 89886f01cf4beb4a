import { mayLackFiles } from '@/files/missingFiles';
import { useChatUploads } from '@/files/useChatUploads';
import { PROPOSAL_ATTACHMENT_CAP } from '../proposalAttachments';

type Change = (held: readonly string[]) => readonly string[];

/**
 * The work samples of a proposal, and those on their way; `keptAs` is its form's key. Uploads end with
 * whoever calls this: a sheet does so above `ActionSheet`, and draws a `ProposalAttachmentsField` inside.
 */
export function useWorkSamples(
  keptAs: string,
  urls: readonly string[],
  change: (by: Change) => void,
) {
  const files = useChatUploads({
    purpose: 'chat',
    keptAs,
    stagedCount: urls.length,
    maxFiles: PROPOSAL_ATTACHMENT_CAP,
    onUploaded: ({ url }) => change((held) => [...held, url].slice(0, PROPOSAL_ATTACHMENT_CAP)),
  });
  return {
    urls,
    files,
    uploading: files.busy,
    addPhoto: () => files.pickFromGallery(),
    isFull: urls.length >= PROPOSAL_ATTACHMENT_CAP,
    remove: (url: string) => change((held) => held.filter((one) => one !== url)),
    mayGoNow: () => mayLackFiles(files),
    stop: files.stop,
    clear: files.clear,
  };
}

export type WorkSamples = ReturnType<typeof useWorkSamples>;
