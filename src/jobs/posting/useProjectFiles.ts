import type { JobAttachment } from '@/core/records/projects';
import { useChatUploads } from '@/files/useChatUploads';
import { PROJECT_MAX_FILES } from '../projectFiles';
import type { ChangeProject } from './projectForm';

/** Photos and documents on their way to a project, whose form is kept as `keptAs`. */
export function useProjectFiles(
  keptAs: string,
  held: readonly JobAttachment[],
  change: ChangeProject,
) {
  return useChatUploads({
    purpose: 'project',
    keptAs,
    stagedCount: held.length,
    maxFiles: PROJECT_MAX_FILES,
    onUploaded: (file) =>
      change(({ attachments }) => ({
        attachments: [...attachments, file].slice(0, PROJECT_MAX_FILES),
      })),
  });
}
