import { useEffect } from 'react';
import { jobsApi } from '@/core/api/jobsApi';
import type { Job } from '@/core/records/projects';
import { t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useStable } from '@/ui/useStable';
import { useJob } from '../jobRead';
import { changeMyJob } from '../myJobs';
import { EMPTY_PROJECT, isSavedAs, projectFromJob, projectUpdateBody } from './projectForm';
import { useLeaveForm } from './useLeaveForm';
import { useProjectCheck } from './useProjectCheck';
import { useProjectFiles } from './useProjectFiles';
import { useSubmission } from './useSubmission';

/** A project that is on the server already, until the first proposal for it comes. */
export function useProjectEditing(id: string) {
  const { value: job, error, write } = useJob(id);
  const formKey = `edit-job/${id}`;
  const { form, fill, dirty, discard, ...kept } = useKeptForm(
    formKey,
    job ? projectFromJob(job) : EMPTY_PROJECT,
  );
  const change = useStable(kept.change);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the form follows the project alone
  useEffect(() => {
    if (job) fill(projectFromJob(job));
  }, [job]);
  const files = useProjectFiles(formKey, form.attachments, change);
  const end = () => {
    files.clear();
    discard();
  };
  const { passes, ...check } = useProjectCheck(form, {
    saved: job,
    isHiring: true,
    uploading: files.busy,
  });

  const submission = useSubmission({
    formKey,
    form,
    passes,
    files,
    send: async () => {
      const wasUnderReview = job?.status === 'pending_review';
      let found: Job | undefined;
      const answer = await write(() => jobsApi.updateJob(id, projectUpdateBody(form)), {
        show: (held, saved) => saved ?? held,
        isDone: (fresh) => {
          found = fresh;
          return isSavedAs(fresh, form);
        },
      });
      const saved = (answer ?? found)!;
      changeMyJob(id, saved);
      return { job: saved, wasUnderReview };
    },
    onSent: end,
    words: {
      anyway: t('احفظها كما هي', 'Save anyway'),
      failed: t('تعذّر حفظ التعديلات', 'Could not save the changes'),
    },
  });

  const leave = useLeaveForm({
    hasChanges: dirty,
    submission,
    discard: end,
    question: {
      title: t('تجاهل التعديلات؟', 'Discard changes?'),
      message: t('سيتم فقدان التعديلات غير المحفوظة.', 'Unsaved changes will be lost.'),
    },
  });

  const isDraft = job?.status === 'draft';
  return {
    form,
    change,
    files,
    ...check,
    submission,
    leave,
    isDraft,
    state: stateOf(job, error, dirty || submission.error !== null),
  };
}

/**
 * What somebody has begun to write stays in sight, also when a proposal comes meanwhile; so does what
 * was sent without an answer, as the next press tells what became of it.
 */
function stateOf(job: Job | undefined, error: string | null, isWriting: boolean) {
  if (!job) return error === null ? 'loading' : 'missing';
  return job.can_edit === true || isWriting ? 'ready' : 'locked';
}
