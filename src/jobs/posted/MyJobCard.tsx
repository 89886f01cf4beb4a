import Trash from 'lucide-react-native/icons/trash-2';
import { memo } from 'react';
import { Text, View } from 'react-native';
import type { Job } from '@/core/records/projects';
import { isAr, spokenList, t } from '@/core/words';
import { CardActionBar } from '@/ui/CardActionBar';
import { FactsRow } from '@/ui/FactsRow';
import { IconText } from '@/ui/IconText';
import { formatJobBudget } from '@/ui/jobLabels';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import type { StatusTone } from '@/ui/StatusPill';
import { PROJECT_STATUS_LABELS, projectStatusLabel } from '@/ui/statusLabels';
import { TitleWithStatus } from '@/ui/TitleWithStatus';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import {
  awaitingPaymentLabel,
  completePaymentLabel,
  isAwaitingFirstPayment,
  useIsPaying,
} from '../awaitingPayment';
import { proposalsCounted, proposalsShown, UNDER_REVIEW } from '../jobTexts';
import { type MyJobAction, myJobActions } from './myJobActions';

type MyJobCardProps = {
  job: Job;
  deleting: boolean;
  onOpen: (job: Job) => void;
  onAction: (chosen: { action: MyJobAction; job: Job }) => void;
};

/** One of the buyer's own projects; unchanged ones are not drawn again. */
export const MyJobCard = memo(function MyJobCard({
  job,
  deleting,
  onOpen,
  onAction,
}: MyJobCardProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const { title, status } = job;
  const isHeld = status === 'pending_review';
  const takesProposals = !isHeld && status !== 'draft';
  const isPaying = useIsPaying(job);
  const state = isAwaitingFirstPayment(job) ? awaitingPaymentLabel(isPaying) : statusWord(status);
  const budget = budgetOf(job);
  const count = proposalsCounted(proposalsShown(job));
  const [primary, secondary, ...more] = myJobActions(job, isPaying).map((action) => ({
    ...BUTTONS[action],
    filled: action === 'pay',
    onPress: () => onAction({ action, job }),
  }));
  return (
    <View style={styles.card} testID="my-job">
      <PressSurface
        accessibilityLabel={title}
        accessibilityHint={spokenList([
          state,
          isHeld && reviewLine(job),
          budget,
          status !== 'draft' && count,
          takesProposals && VIEW_PROPOSALS,
        ])}
        onPress={() => onOpen(job)}
        style={styles.touch}
      >
        <TitleWithStatus
          title={title}
          status={{ label: state, tone: TONES[status] ?? 'muted' }}
          style={styles.title}
          numberOfLines={2}
        />
        {isHeld && <Text style={styles.held}>{reviewLine(job)}</Text>}
        <FactsRow
          facts={[budget, status !== 'draft' && count]}
          style={styles.fact}
          firstStyle={styles.budget}
        />
        {takesProposals && (
          <IconText
            trailingIcon="chevron-forward"
            iconSize={16}
            iconColor={colors.brand[600]}
            style={styles.link}
          >
            {VIEW_PROPOSALS}
          </IconText>
        )}
      </PressSurface>
      {primary && (
        <View style={styles.actions}>
          <CardActionBar
            primary={primary}
            secondary={secondary}
            more={more}
            about={title}
            busy={deleting}
          />
        </View>
      )}
    </View>
  );
});

const VIEW_PROPOSALS = t('استعراض عروض الأسعار', 'View proposals');

const TONES: Partial<Record<string, StatusTone>> = {
  open: 'open',
  pending_review: 'active',
  in_progress: 'active',
  completed: 'done',
};

const statusWord = (status: string) =>
  Object.hasOwn(PROJECT_STATUS_LABELS, status) ? projectStatusLabel(status, isAr) : status;

/** To its own buyer an upper limit alone is no budget. */
const budgetOf = ({ fixed_price, budget_min, budget_max }: Job) =>
  formatJobBudget({ fixed_price, budget_min, budget_max: budget_min == null ? null : budget_max });

function reviewLine({ changes_requested: asked }: Job): string {
  if (!asked) return UNDER_REVIEW;
  return t('مطلوب تعديلات: ', 'Changes needed: ') + t(asked.message_ar, asked.message_en);
}

const BUTTONS = {
  pay: { label: completePaymentLabel(), icon: 'payout' },
  edit: { label: t('تعديل', 'Edit'), icon: 'edit' },
  close: {
    label: t('إغلاق', 'Close'),
    icon: 'lock',
    hint: t('لن يستقبل المشروع عروضاً جديدة.', 'The project stops receiving proposals.'),
  },
  delete: {
    label: t('حذف المشروع', 'Delete project'),
    icon: Trash,
    tone: 'danger',
    hint: t('يُحذف نهائياً ولا يمكن استرجاعه.', 'Deleted for good. This cannot be undone.'),
  },
} as const;

/** What most of them take, with letters of the usual size. */
export const MY_JOB_CARD_HEIGHT = 188;

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), overflow: 'hidden' },
  touch: { gap: spacing[2], padding: spacing[4] },
  title: text.item(c),
  held: { ...text.note(c), color: c.warning[700] },
  budget: { ...text.label(c), color: c.brand[700] },
  fact: text.note(c),
  link: { ...text.label(c), color: c.brand[600] },
  actions: { paddingHorizontal: spacing[4], paddingBottom: spacing[4] },
});
