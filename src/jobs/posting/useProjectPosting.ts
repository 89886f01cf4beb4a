import { useState } from 'react';
import { jobsApi } from '@/core/api/jobsApi';
import { t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useStable } from '@/ui/useStable';
import {
  EMPTY_PROJECT,
  hasWritten,
  isSavedAs,
  type ProjectForm,
  projectCreateBody,
  projectUpdateBody,
} from './projectForm';
import { useLeaveForm } from './useLeaveForm';
import { type OpenPosting, usePostOnce } from './usePostOnce';
import { useProjectCheck } from './useProjectCheck';
import { useProjectFiles } from './useProjectFiles';
import { useSubmission } from './useSubmission';

const FORM_KEY = 'post-job';

type PostingForm = ProjectForm & {
  /** Asked what they came for, they said: to hire. */
  choseToHire: boolean;
  /** The same said at the form's end, by those who were not asked. */
  confirmsHiring: boolean;
  openPosting: OpenPosting | null;
};

const EMPTY_POSTING: PostingForm = {
  ...EMPTY_PROJECT,
  choseToHire: false,
  confirmsHiring: false,
  openPosting: null,
};

/** A new project, from the first word to its place among the others. */
export function useProjectPosting() {
  const { form, discard, ...kept } = useKeptForm(FORM_KEY, EMPTY_POSTING);
  const change = useStable(kept.change);
  const [choseToHire, setChoseToHire] = useState(form.choseToHire && hasWritten(form));
  const files = useProjectFiles(FORM_KEY, form.attachments, change);
  const end = () => {
    files.clear();
    discard();
  };
  const { passes, ...check } = useProjectCheck(form, {
    isHiring: choseToHire || form.confirmsHiring,
    uploading: files.busy,
  });
  const postOnce = usePostOnce();

  const submission = useSubmission({
    formKey: FORM_KEY,
    form,
    passes,
    files,
    send: async (how) => {
      const job = await postOnce({
        body: projectCreateBody(form, how),
        open: form.openPosting,
        setOpen: (openPosting) => change({ openPosting }),
        update: async (posted) =>
          isSavedAs(posted, form) ? posted : jobsApi.updateJob(posted.id, projectUpdateBody(form)),
      });
      return { job, wasUnderReview: false };
    },
    onSent: end,
    words: {
      anyway: t('انشرها كما هي', 'Post anyway'),
      failed: t('تعذّر نشر المشروع', 'Could not post the project'),
    },
  });

  const leave = useLeaveForm({
    hasChanges: hasWritten(form),
    submission,
    discard: end,
    question: {
      title: t('تجاهل هذا المشروع؟', 'Discard this project?'),
      message: t('لن يُحفظ ما كتبته.', "What you wrote won't be saved."),
    },
  });

  return {
    form,
    change,
    files,
    ...check,
    submission,
    leave,
    choseToHire,
    chooseToHire: () => {
      setChoseToHire(true);
      change({ choseToHire: true });
    },
    confirmHiring: (confirmsHiring: boolean) => change({ confirmsHiring }),
  };
}
