import { useRef } from 'react';
import { ScrollView, type Text, View } from 'react-native';
import type { Contract } from '@/core/records/projects';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { PullToRefresh } from '@/device/PullToRefresh';
import { BelowFold } from '@/ui/BelowFold';
import { EmptyState } from '@/ui/EmptyState';
import { KeyboardAvoidingBody } from '@/ui/KeyboardAvoidingBody';
import { leadTo } from '@/ui/leadTo';
import { OutdatedStrip } from '@/ui/lists/OutdatedStrip';
import type { Palette } from '@/ui/palettes';
import { useScreenTitle } from '@/ui/readingPlace';
import { useFieldsScroll } from '@/ui/revealFocusedField';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { SectionHeader } from '@/ui/SectionHeader';
import { Sections } from '@/ui/Sections';
import { DetailSkeleton } from '@/ui/Skeleton';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, PAGE_SIDE, spacing } from '@/ui/tokens';
import { ContractHead } from './ContractHead';
import { ContractReviewCard } from './ContractReviewCard';
import { ContractSheets, useContractSheets } from './ContractSheets';
import { inOrder } from './contractRules';
import { MilestoneCard } from './MilestoneCard';
import { ScopeChangesSection } from './ScopeChangesSection';
import { type ContractPage, useContractPage, useViewer } from './useContractPage';
import { useMilestoneActions } from './useMilestoneActions';

/** The page of one project contract, for its buyer and for its seller. */
export function ContractDetailScreen({ id }: { id: string }) {
  const styles = useThemedStyles(makeStyles);
  const goBack = useBackNavigation();
  const page = useContractPage(id);
  return (
    <View style={styles.screen}>
      <ScreenHeader title={page.value?.public_ref ?? t('العقد', 'Contract')} onBack={goBack} />
      {page.value ? (
        <LoadedContract page={page} contract={page.value} />
      ) : page.loading ? (
        <DetailSkeleton frame={styles.outline} />
      ) : (
        <EmptyState
          tone="error"
          icon="alert"
          title={t('تعذّر فتح العقد', 'Could not open this contract')}
          body={
            page.error ||
            t('غير موجود أو ليس لديك صلاحية.', 'Not found, or you are not a party to it.')
          }
          action={{ label: t('إعادة المحاولة', 'Try again'), onPress: page.reload }}
        />
      )}
    </View>
  );
}

/** As many as a screen shows below the contract's head. */
const FIRST_CARDS = 1;

function LoadedContract({ page, contract }: { page: ContractPage; contract: Contract }) {
  const styles = useThemedStyles(makeStyles);
  const scroll = useFieldsScroll();
  const title = useScreenTitle();
  const viewer = useViewer(contract);
  const sheets = useContractSheets(contract, viewer.role);
  const actions = useMilestoneActions(contract, sheets.openFor);
  const { role } = viewer;
  const milestoneTitles = useRef(new Map<string, Text | null>());
  const cards = inOrder(contract.milestones ?? []).map((milestone, index) => (
    <MilestoneCard
      key={milestone.id}
      titleRef={(title) => void milestoneTitles.current.set(milestone.id, title)}
      milestone={milestone}
      number={index + 1}
      role={role}
      contract={contract}
      actions={actions}
    />
  ));
  return (
    <KeyboardAvoidingBody style={styles.page}>
      {page.outdated && (
        <OutdatedStrip
          message={
            page.error ??
            t(
              'تعذّر تحديث العقد. ما تراه قد يكون قديماً.',
              "Couldn't refresh this contract. What you see may be out of date.",
            )
          }
          refreshing={page.refreshing}
          onRetry={page.refresh}
        />
      )}
      <ScrollView
        {...scroll}
        refreshControl={<PullToRefresh refreshing={page.refreshing} onRefresh={page.refresh} />}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.blocks}
      >
        <Sections name="contract" drawn={contract}>
          <ContractHead
            titleRef={title}
            contract={contract}
            viewer={viewer}
            onAdd={() => void sheets.add()}
            onCancel={() => sheets.open('cancel')}
          />
          <SectionHeader title={t('المراحل', 'Milestones')} />
          {cards.slice(0, FIRST_CARDS)}
        </Sections>
        <BelowFold>
          <Sections name="contract" drawn={contract}>
            {cards.slice(FIRST_CARDS)}
            {role && (
              <ScopeChangesSection
                contract={contract}
                role={role}
                onAdd={() => sheets.open('extra')}
              />
            )}
            {contract.status === 'completed' && (
              <ContractReviewCard
                contractId={contract.id}
                buying={viewer.buying}
                onReview={() => sheets.open('rate')}
              />
            )}
          </Sections>
        </BelowFold>
      </ScrollView>
      <ContractSheets
        contract={contract}
        viewer={viewer}
        sheets={sheets}
        onDone={(milestoneId) => {
          const outcome = milestoneTitles.current.get(milestoneId) ?? title.current;
          void leadTo(outcome, scroll.ref.current);
        }}
        onPaymentBegun={page.notePayment}
      />
    </KeyboardAvoidingBody>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  page: { flex: 1 },
  outline: { ...cardFace(c), margin: PAGE_SIDE },
  blocks: {
    gap: spacing[4],
    paddingHorizontal: PAGE_SIDE,
    paddingTop: spacing[4],
    paddingBottom: spacing[10],
  },
});
