import { useEffect, useState } from 'react';
import { FlatList, View } from 'react-native';
import { useOpenScreen } from '@/core/openScreen';
import type { Proposal } from '@/core/records/projects';
import { PullToRefresh } from '@/device/PullToRefresh';
import { createRowPlaces } from '@/ui/lists/rowPlaces';
import { useListSnapshot } from '@/ui/lists/useListSnapshot';
import { MoreFooter } from '@/ui/MoreFooter';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { EditOfferSheet } from './EditOfferSheet';
import { EditProposalAttachmentsSheet } from './EditProposalAttachmentsSheet';
import { PROPOSAL_CARD_HEIGHT, ProposalCard } from './ProposalCard';
import type { MyProposals } from './useMyProposals';

type OpenSheet = { kind: 'offer' | 'files'; proposal: Proposal };

/** The proposals of one status, and the sheets that change one. */
export function ProposalRows({ list }: { list: MyProposals }) {
  const openScreen = useOpenScreen();
  const { status } = list;
  const place = useListSnapshot<{ heights: Map<string, number> }>(`my-proposals/${status ?? ''}`);
  const { listRef, onScroll, onContentSizeChange, restored, keep } = place;
  const [places] = useState(() =>
    createRowPlaces(PROPOSAL_CARD_HEIGHT + spacing[3], restored?.heights),
  );
  const [firstRow] = useState(() => places.indexAt(list.rows, place.startOffset()));
  // The screen always opens with all of them: only their place is one to come back to.
  useEffect(() => keep(status === null ? { heights: places.heights } : null));
  const [sheet, setSheet] = useState<OpenSheet | null>(null);
  const close = () => setSheet(null);
  const openProject = ({ job }: Proposal) => openScreen({ kind: 'job_detail', id: job.id });
  return (
    <>
      <FlatList
        ref={listRef}
        data={list.rows}
        keyExtractor={keyOf}
        renderItem={({ item }) => (
          <View
            style={row}
            onLayout={({ nativeEvent }) => places.note(item.id, nativeEvent.layout.height)}
          >
            <ProposalCard
              proposal={item}
              withdrawing={list.withdrawing.has(item.id)}
              onOpen={openProject}
              onEditOffer={(proposal) => setSheet({ kind: 'offer', proposal })}
              onEditFiles={(proposal) => setSheet({ kind: 'files', proposal })}
              onWithdraw={list.withdraw}
            />
          </View>
        )}
        getItemLayout={places.getItemLayout}
        initialScrollIndex={firstRow}
        contentContainerStyle={content}
        refreshControl={<PullToRefresh refreshing={list.refreshing} onRefresh={list.refresh} />}
        onScroll={onScroll}
        scrollEventThrottle={100}
        onContentSizeChange={onContentSizeChange}
        onEndReached={list.loadMore}
        onEndReachedThreshold={0.5}
        ListFooterComponent={
          <MoreFooter
            loading={list.loadingMore}
            failed={list.moreFailed}
            onRetry={list.retryMore}
          />
        }
        initialNumToRender={5}
        maxToRenderPerBatch={5}
        windowSize={7}
        removeClippedSubviews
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

const keyOf = ({ id }: Proposal) => id;

const row = { paddingBottom: spacing[3] };
const content = { paddingHorizontal: PAGE_SIDE, paddingVertical: spacing[3] };
