import { useState } from 'react';
import { contractsApi } from '@/core/api/contractsApi';
import { unlessRefused } from '@/core/reads/sendOnce';
import type { UploadedFile } from '@/core/records/messages';
import type { Contract, Milestone, MilestoneStatus } from '@/core/records/projects';
import { bidiIsolate, t } from '@/core/words';
import { combineDeliverables } from '@/order-actions/deliveryRules';
import { useWorkFiles } from '@/order-actions/useWorkFiles';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useAction } from '@/ui/useAction';
import { actOnContract, milestoneIn, roundOf, takeMilestone } from './contractRead';
import { parseDeliverableLinks, SHORTENER_EXAMPLE } from './deliverableLinks';

export const MAX_SUBMISSION_NOTE_CHARS = 2000;
/** Photos, files and links together, each once. */
export const MAX_MILESTONE_DELIVERABLES = 10;

type Submission = {
  note: string;
  /** As typed, one a line. */
  links: string;
  photos: UploadedFile[];
  files: UploadedFile[];
};

const EMPTY: Submission = { note: '', links: '', photos: [], files: [] };

const ARRIVED: ReadonlySet<string> = new Set<MilestoneStatus>(['submitted', 'approved', 'paid']);

const refusedLinks = () =>
  t(
    `كل سطر يجب أن يكون رابطاً يبدأ بـ ${bidiIsolate('https://')}. روابط تطبيقات المراسلة والحسابات الاجتماعية والروابط المختصرة (واتساب، تيليجرام، ${SHORTENER_EXAMPLE}…) لا تُقبل.`,
    `Every line must be a link starting with https://. Links to messaging apps, social profiles or link shorteners (WhatsApp, Telegram, ${SHORTENER_EXAMPLE}…) aren't accepted.`,
  );

/** The seller's work on a milestone; what is written and uploaded stays with it until it is sent. */
export function useMilestoneSubmission(
  contract: Contract,
  milestone: Milestone,
  onDone: () => void,
) {
  const [round] = useState(() => roundOf(milestone));
  const kept = useKeptForm(`submission:${round}`, EMPTY);
  const { form, change } = kept;
  const { busy: sending, error, setError, run } = useAction({ ...kept, onSent: onDone });

  const { links, rejected } = parseDeliverableLinks(form.links);
  const uploaded = [...form.photos, ...form.files].map(({ url }) => url);
  const deliverables = combineDeliverables(uploaded, links);
  const held = links.length + uploaded.length;

  const uploads = useWorkFiles({
    key: kept.key,
    change,
    held,
    max: MAX_MILESTONE_DELIVERABLES,
    onProblem: setError,
  });

  const send = () => {
    if (rejected > 0) return setError(refusedLinks());
    const submission = { submission_note: form.note.trim() || undefined, deliverables };
    const submit = () =>
      actOnContract(contract.id, () => contractsApi.submitMilestone(milestone.id, submission), {
        show: takeMilestone,
        isDone: unlessRefused((fresh) => {
          const now = milestoneIn(fresh, milestone.id);
          // The buyer may have sent it back by now.
          return now !== undefined && (ARRIVED.has(now.status) || roundOf(now) !== round);
        }),
      });
    void run(submit, uploads.mayGoNow);
  };

  return {
    ...form,
    write: (typed: Partial<Pick<Submission, 'note' | 'links'>>) => {
      change(typed);
      setError(null);
    },
    tooMany: deliverables.length > MAX_MILESTONE_DELIVERABLES,
    ...uploads,
    sending,
    error,
    send,
  };
}

export type MilestoneSubmission = ReturnType<typeof useMilestoneSubmission>;
