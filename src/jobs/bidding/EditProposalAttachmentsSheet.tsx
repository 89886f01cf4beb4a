import { useEffect } from 'react';
import type { Proposal } from '@/core/records/projects';
import { t } from '@/core/words';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { ActionSheet } from '@/ui/ActionSheet';
import { mayGiveUp } from '@/ui/isConfirmed';
import { ProposalAttachmentsField } from './ProposalAttachmentsField';
import { useProposalUpdate } from './useProposalUpdate';
import { useWorkSamples } from './useWorkSamples';

type EditProposalAttachmentsSheetProps = {
  proposal: Proposal;
  /** Also once the list is saved. */
  onClose: () => void;
};

const filesOf = ({ attachments }: Proposal) => ({ urls: attachments ?? [] });

/** The work samples of a proposal that the buyer has already. */
export function EditProposalAttachmentsSheet({
  proposal: known,
  onClose,
}: EditProposalAttachmentsSheetProps) {
  const { proposal, saving, error, save } = useProposalUpdate(known);
  const { key, form, change, fill, discard, dirty } = useKeptForm(
    `offer-files:${known.id}`,
    filesOf(known),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: the list follows the proposal alone
  useEffect(() => fill(filesOf(proposal)), [proposal]);
  const samples = useWorkSamples(key, form.urls, (by) =>
    change((now) => ({ urls: [...by(now.urls)] })),
  );

  const submit = async () => {
    if (!(await save({ attachments: form.urls }, samples.mayGoNow))) return;
    samples.clear();
    discard();
    onClose();
  };

  const leave = async () => {
    // A file that has not arrived yet waits here, too.
    if (!(await mayGiveUp(dirty || samples.files.items.length > 0))) return;
    samples.clear();
    discard();
    onClose();
  };

  return (
    <ActionSheet
      title={t('تعديل المرفقات', 'Edit attachments')}
      subtitle={proposal.job.title}
      onClose={() => void leave()}
      onGiveWay={onClose}
      busy={saving}
      error={error}
      primary={{
        label: t('حفظ', 'Save'),
        disabled: samples.uploading,
        onPress: () => void submit(),
      }}
    >
      <ProposalAttachmentsField samples={samples} disabled={saving} />
    </ActionSheet>
  );
}
