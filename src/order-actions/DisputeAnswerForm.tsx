import { Text, View } from 'react-native';
import { disputesApi } from '@/core/api/disputesApi';
import type { UploadedFile } from '@/core/records/messages';
import type { Dispute } from '@/core/records/orders';
import { t } from '@/core/words';
import { AttachFilesButton, attachFilesHint } from '@/files/AttachFilesButton';
import { mayLackFiles } from '@/files/missingFiles';
import { RequirementFileList } from '@/files/RequirementFileList';
import { useChatUploads } from '@/files/useChatUploads';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { LongTextField } from '@/ui/LongTextField';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { useAction } from '@/ui/useAction';
import {
  DISPUTE_EVIDENCE_MAX,
  DISPUTE_STATEMENT_MAX,
  DISPUTE_STATEMENT_MIN,
  type disputeResponseState,
} from './disputeAnswer';
import type { DisputeRead } from './disputeRead';
import { disputeMoment } from './disputeTexts';
import { useDisputeDraft } from './useDisputeForm';

type State = ReturnType<typeof disputeResponseState>;
type DisputeAnswerFormProps = {
  /** The id of the order or the milestone. */
  about: string;
  read: DisputeRead;
  dispute: Dispute;
  state: State;
  onSent: () => void;
};

/** The one answer that the other side gives. */
export function DisputeAnswerForm({ state, ...answer }: DisputeAnswerFormProps) {
  const styles = useThemedStyles(makeStyles);
  const form = useDisputeAnswer(answer);
  const { sending } = form;
  return (
    <View style={styles.form}>
      <Text style={styles.note}>{answerNotice(state)}</Text>
      <LongTextField
        accessibilityLabel={t('ردّك على النزاع', 'Your answer to the dispute')}
        placeholder={t(
          'ما الذي حدث من جهتك؟ اذكر التواريخ وما سلّمته أو استلمته.',
          'What happened on your side? Mention dates and what was delivered or received.',
        )}
        value={form.statement}
        onChange={form.write}
        max={DISPUTE_STATEMENT_MAX}
        trimmed
        editable={!sending}
      />
      <RequirementFileList files={form.files} onRemove={form.remove} disabled={sending} />
      <AttachFilesButton
        uploads={form.uploads}
        label={t('إرفاق أدلة', 'Attach evidence')}
        disabled={sending}
      />
      <Text style={styles.note}>{attachFilesHint('chat')}</Text>
      {form.error && <ErrorNote message={form.error} />}
      <Button
        label={t('إرسال الرد', 'Send answer')}
        loading={sending}
        disabled={!form.canSend}
        onPress={() => void form.send()}
      />
    </View>
  );
}

function answerNotice({ windowOver, dueAt }: State): string {
  if (windowOver) {
    return t(
      'انتهت مهلة الـ٤٨ ساعة، لكن يمكنك الرد ما دام النزاع لم يُحسم. قد يقرّر فريق نوفيل في أي وقت.',
      'The 48-hour window has passed, but you can still answer until the dispute is decided. The Nuvel team may decide at any time.',
    );
  }
  const once = t('يمكنك الرد مرة واحدة.', 'You can answer once.');
  if (dueAt === null) {
    return t(`اشرح موقفك وأرفق أدلتك. ${once}`, `Tell your side and attach evidence. ${once}`);
  }
  const due = disputeMoment(dueAt);
  return t(
    `اشرح موقفك وأرفق أدلتك قبل ${due}. يمكنك الرد بعد ذلك أيضاً، لكن قد يقرّر فريق نوفيل من دون ردّك. ${once}`,
    `Tell your side and attach evidence before ${due}. You can still answer later, but the Nuvel team may decide without it. ${once}`,
  );
}

type Answer = { statement: string; files: UploadedFile[] };

/** Kept by dispute until it is sent. Who was about to open one themselves goes on with their words. */
function useDisputeAnswer({ about, read, dispute, onSent }: Omit<DisputeAnswerFormProps, 'state'>) {
  const own = useDisputeDraft(about);
  const { key, form, change, discard } = useKeptForm<Answer>(`dispute-answer:${dispute.id}`, {
    statement: own.form.description,
    files: [],
  });
  const { busy: sending, error, setError, run } = useAction();
  const uploads = useChatUploads({
    purpose: 'chat',
    keptAs: key,
    stagedCount: form.files.length,
    maxFiles: DISPUTE_EVIDENCE_MAX,
    onUploaded: (file) => change((now) => ({ files: [...now.files, file] })),
    onProblem: setError,
  });
  const statement = form.statement.trim();

  const send = async () => {
    const answer = { statement, evidence_files: form.files.map(({ url }) => url) };
    const respond = () =>
      read.write(() => disputesApi.respond(dispute.id, answer), {
        show: (held, answered) => answered ?? held,
        isDone: (fresh) => Boolean(fresh?.respondent_submitted_at),
      });
    const done = await run(respond, () => mayLackFiles(uploads));
    if (!done) return;
    discard();
    own.discard();
    onSent();
  };

  return {
    ...form,
    write: (typed: string) => {
      change({ statement: typed });
      setError(null);
    },
    remove: (url: string) =>
      change((now) => ({ files: now.files.filter((file) => file.url !== url) })),
    uploads,
    canSend: statement.length >= DISPUTE_STATEMENT_MIN && !uploads.busy,
    sending,
    error,
    send,
  };
}

const makeStyles = (c: Palette) => ({ form: { gap: spacing[2] }, note: text.note(c) });
