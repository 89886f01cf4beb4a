import { useState } from 'react';
import { useOpenScreen } from '@/core/openScreen';
import type { Proposal } from '@/core/records/projects';
import { CardList } from '@/ui/lists/CardList';
import { EditOfferSheet } from './EditOfferSheet';
import { EditProposalAttachmentsSheet } from './EditProposalAttachmentsSheet';
import { PROPOSAL_CARD_HEIGHT, ProposalCard } from './ProposalCard';
import type { MyProposals } from './useMyProposals';

type OpenSheet = { kind: 'offer' | 'files'; proposal: Proposal };

/** The proposals of one status, and the sheets that change one. */
export function ProposalRows({ list }: { list: MyProposals }) {
  const openScreen = useOpenScreen();
  const [sheet, setSheet] = useState<OpenSheet | null>(null);
  const close = () => setSheet(null);
  const openProject = ({ job }: Proposal) => openScreen({ kind: 'job_detail', id: job.id });
  return (
    <>
      <CardList
        rows={list.rows}
        list={list}
        cardHeight={PROPOSAL_CARD_HEIGHT}
        renderCard={(one) => (
          <ProposalCard
            proposal={one}
            withdrawing={list.withdrawing.has(one.id)}
            onOpen={openProject}
            onEditOffer={(proposal) => setSheet({ kind: 'offer', proposal })}
            onEditFiles={(proposal) => setSheet({ kind: 'files', proposal })}
            onWithdraw={list.withdraw}
          />
        )}
      />
      {sheet?.kind === 'offer' && (
        <EditOfferSheet
          proposal={sheet.proposal}
          onClose={close}
          onSaved={() => {
            close();
            list.reloadQuietly();
          }}
        />
      )}
      {sheet?.kind === 'files' && (
        <EditProposalAttachmentsSheet proposal={sheet.proposal} onClose={close} />
      )}
    </>
  );
}
