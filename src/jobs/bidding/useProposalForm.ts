import { proposalsApi } from '@/core/api/proposalsApi';
import { unlessRefused } from '@/core/reads/sendOnce';
import type { Job, Proposal } from '@/core/records/projects';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useAction } from '@/ui/useAction';
import type { WriteJob } from '../jobRead';
import { proposalsShown } from '../jobTexts';
import {
  budgetCap,
  EMPTY_PROPOSAL,
  type ProposalForm,
  proposalDraft,
  proposalProblem,
  unansweredProblem,
} from './proposalRules';
import { useWorkSamples } from './useWorkSamples';

/** A seller's proposal on its way to the buyer; what is written stays until it is sent. */
export function useProposalForm(
  job: Job,
  write: WriteJob,
  onSubmitted: (proposal?: Proposal) => void,
) {
  const kept = useKeptForm<ProposalForm>(`proposal:${job.id}`, EMPTY_PROPOSAL);
  const { form, change } = kept;
  const { busy: sending, error, setError, run } = useAction({ ...kept, onSent: onSubmitted });
  const questions = job.screening_questions ?? [];
  const cap = budgetCap(job);
  const samples = useWorkSamples(kept.key, form.attachments, (by) =>
    change((now) => ({ attachments: by(now.attachments) })),
  );

  const submit = () => {
    const problem = proposalProblem(form, cap) ?? unansweredProblem(form, questions);
    if (problem) return setError(problem);
    const send = () =>
      write(() => proposalsApi.submit(job.id, proposalDraft(form, questions)), {
        show: (held) => ({
          ...held,
          proposal_count: held.proposal_count + 1,
          proposals_received: proposalsShown(held) + 1,
        }),
        isDone: unlessRefused(({ my_proposal: own }) => own != null && own.status !== 'withdrawn'),
      });
    void run(send, samples.mayGoNow);
  };

  return {
    ...form,
    questions,
    cap,
    samples,
    sending,
    error,
    edit(typed: Partial<Pick<ProposalForm, 'bid' | 'letter' | 'duration'>>) {
      change(typed);
      if (typed.duration === undefined) setError(null);
    },
    answer: (question: string, text: string) =>
      change((now) => ({ answers: { ...now.answers, [question]: text } })),
    submit,
  };
}
