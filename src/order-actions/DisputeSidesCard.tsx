import { type ReactNode, type Ref, useRef } from 'react';
import { Text, View } from 'react-native';
import type { Dispute, OrderParty } from '@/core/records/orders';
import { useNow } from '@/core/useNow';
import { contentAlign, t } from '@/core/words';
import { RequirementFileList } from '@/files/RequirementFileList';
import type { Palette } from '@/ui/palettes';
import { revealPart } from '@/ui/revealFocusedField';
import { SelectableText } from '@/ui/SelectableText';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { insetBox, spacing } from '@/ui/tokens';
import { DisputeAnswerForm } from './DisputeAnswerForm';
import { DisputeLoadError } from './DisputeLoadError';
import { deliverableLabel } from './deliveryRules';
import { disputeResponseState, isDisputeLive } from './disputeAnswer';
import { disputeRoleLabel } from './disputeLabels';
import { type DisputeRead, useMilestoneDispute, useOrderDispute } from './disputeRead';
import { disputeMoment } from './disputeTexts';

type DisputeSidesCardProps = {
  /** Null for staff, who only read. */
  myRole: OrderParty | null;
} & ({ orderId: string; milestoneId?: undefined } | { milestoneId: string });

/** What both sides of a dispute say; the one that was not heard yet answers here. */
export function DisputeSidesCard({ myRole, ...about }: DisputeSidesCardProps) {
  return about.milestoneId === undefined ? (
    <OrderSides orderId={about.orderId} myRole={myRole} />
  ) : (
    <MilestoneSides milestoneId={about.milestoneId} myRole={myRole} />
  );
}

type Viewer = { myRole: OrderParty | null };

function OrderSides({ orderId, myRole }: Viewer & { orderId: string }) {
  return <BothSides about={orderId} read={useOrderDispute(orderId)} myRole={myRole} />;
}

function MilestoneSides({ milestoneId, myRole }: Viewer & { milestoneId: string }) {
  return <BothSides about={milestoneId} read={useMilestoneDispute(milestoneId)} myRole={myRole} />;
}

function BothSides({ about, read, myRole }: Viewer & { about: string; read: DisputeRead }) {
  const styles = useThemedStyles(makeStyles);
  const now = useNow();
  const answer = useRef<View>(null);
  const dispute = read.value;
  if (!dispute) return <DisputeLoadError read={read} />;
  const state = disputeResponseState(dispute, myRole, now);
  const opener = disputeRoleLabel(dispute.initiated_by);
  const other = disputeRoleLabel(state.respondentRole);
  return (
    <View style={styles.sides}>
      <Side
        title={t(`فتحه ${opener.ar}`, `Opened by ${opener.en}`)}
        isMine={dispute.initiated_by === myRole}
      >
        <Statement words={dispute.description} files={dispute.evidence_files} />
      </Side>
      <Side
        place={answer}
        title={t(`ردّ ${other.ar}`, `Answer from ${other.en}`)}
        isMine={state.amRespondent}
      >
        {state.answered ? (
          <Statement
            words={dispute.respondent_statement ?? ''}
            files={dispute.respondent_evidence_files}
          />
        ) : state.canRespond ? (
          <DisputeAnswerForm
            about={about}
            read={read}
            dispute={dispute}
            state={state}
            // It is shorter than its form: the page would go on below it.
            onSent={() => revealPart(answer)}
          />
        ) : (
          <Text style={styles.note}>{noAnswerLine(dispute, state)}</Text>
        )}
      </Side>
    </View>
  );
}

type State = ReturnType<typeof disputeResponseState>;

function noAnswerLine(dispute: Dispute, { windowOver, dueAt }: State): string {
  if (!isDisputeLive(dispute)) return t('لم يُقدَّم رد.', 'No answer was given.');
  if (dueAt === null) return t('لم يصل رد بعد.', 'No answer yet.');
  if (windowOver) {
    return t(
      'لم يصل رد. انتهت مهلة الـ٤٨ ساعة، ويمكن لفريق نوفيل أن يقرّر من دونه.',
      'No answer yet. The 48-hour window has passed; the Nuvel team can decide without it.',
    );
  }
  const due = disputeMoment(dueAt);
  return t(
    `لم يصل رد بعد. أمام الطرف الآخر حتى ${due} للرد، وبعدها يمكن لفريق نوفيل أن يقرّر من دونه.`,
    `No answer yet. The other side has until ${due} to answer; after that the Nuvel team can decide without it.`,
  );
}

type SideProps = { place?: Ref<View>; title: string; isMine: boolean; children: ReactNode };

function Side({ place, title, isMine, children }: SideProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View ref={place} style={styles.side}>
      <Text style={styles.title}>{title + (isMine ? t(' (أنت)', ' (you)') : '')}</Text>
      {children}
    </View>
  );
}

function Statement({ words, files = [] }: { words: string; files?: string[] }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <>
      <SelectableText style={[styles.words, { textAlign: contentAlign(words) }]}>
        {words}
      </SelectableText>
      <RequirementFileList files={files.map((url) => ({ url, filename: deliverableLabel(url) }))} />
    </>
  );
}

const makeStyles = (c: Palette) => ({
  sides: { gap: spacing[3] },
  side: {
    ...insetBox(c),
    gap: spacing[2],
  },
  title: text.label(c),
  words: text.body(c),
  note: text.note(c),
});
