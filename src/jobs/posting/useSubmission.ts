import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { getApiError } from '@/core/api/errors';
import { jobsApi } from '@/core/api/jobsApi';
import { sessionNumber } from '@/core/personalMemory';
import type { PushedScreen } from '@/core/pushedScreens';
import { runOnce as runByKey, underWay, useUnderWay } from '@/core/reads/underWay';
import { useInFront, useTabReturn } from '@/core/tabPlace';
import { useStackPlace } from '@/core/useStackPlace';
import { isAr, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { hideKeyboard } from '@/device/keyboard';
import { mayLackFiles } from '@/files/missingFiles';
import type { Uploads } from '@/files/useChatUploads';
import { isConfirmed } from '@/ui/isConfirmed';
import { useSingleRun } from '@/ui/useSingleRun';
import { type ProjectForm, projectPrecheckBody } from './projectForm';
import { detectProjectIntent } from './projectIntent';
import type { SentProject } from './sentProjectTexts';

type Submission = {
  /** Under which the form is kept. */
  formKey: string;
  form: ProjectForm;
  /** Whether it can be sent; the form tells what keeps it from that. */
  passes: () => boolean;
  files: Uploads;
  send: (how: { intentAcknowledged: boolean }) => Promise<SentProject>;
  onSent: () => void;
  words: {
    /** Sends in spite of what the check found. */
    anyway: string;
    /** Heads the reason for those who have left the form, or went on to another screen. */
    failed: string;
  };
};

/**
 * The way of a written project to the server: what is missing, what the server advises, whether it is
 * a project at all, then the sending. One press at a time goes this way; each stop leaves the form as
 * it is.
 */
export function useSubmission({ formKey, form, passes, files, send, onSent, words }: Submission) {
  const [running, runOnce] = useSingleRun();
  const sendingKey = `project:${formKey}`;
  const sending = useUnderWay(sendingKey) !== undefined;
  const [error, setError] = useState<string | null>(null);
  const { sent, noteSent } = useOutcome();
  const [intentAcknowledged, setIntentAcknowledged] = useState(false);
  const [nudge, setNudge] = useState<{ phrase: string } | null>(null);
  const isOpen = useIsOpen();
  const inFront = useInFront();
  /** Advice that came while another screen lay above the form. */
  const unread = useRef<(() => void) | null>(null);
  useTabReturn(() => {
    unread.current?.();
    unread.current = null;
  });
  /** Asked whether to leave, the person has yet to answer: nothing is sent behind the question. */
  const calledOff = useRef(false);
  const advise = useAdvice(form);

  const follow = async (work: Promise<SentProject>) => {
    const session = sessionNumber();
    setError(null);
    await work.then(
      (done) => {
        noteSent(done);
        onSent();
      },
      (failure: unknown) => {
        const message = getApiError(failure);
        setError(message);
        const isHeard = inFront() || session !== sessionNumber();
        if (!isHeard) alert({ title: words.failed, message });
      },
    );
  };
  // The form was left and is open again while its project is on its way.
  const rejoin = useEffectEvent(() => {
    const work = underWay<SentProject>(sendingKey);
    if (work) void follow(work);
  });
  useEffect(() => rejoin(), []);

  const submit = (acknowledged = intentAcknowledged) =>
    runOnce(async () => {
      if (underWay(sendingKey)) return;
      calledOff.current = false;
      setError(null);
      if (!passes()) return;
      // With it open, the strip of a lost line scrolls the form to its field, away from what went wrong.
      hideKeyboard();
      const { advice, noteHeard } = await advise();
      if (!isOpen() || calledOff.current) return;
      noteHeard();
      if (advice.length > 0) {
        const tell = async () => {
          if (await isConfirmed(adviceQuestion(advice, words.anyway))) void submit(acknowledged);
        };
        if (inFront()) void tell();
        else unread.current = tell;
        return;
      }
      const intent = acknowledged ? null : detectProjectIntent(form.title, form.description);
      if (intent?.looksLikeService) return setNudge({ phrase: intent.matchedPhrase });
      if (!(await mayLackFiles(files))) return;
      await follow(runByKey(sendingKey, () => send({ intentAcknowledged: acknowledged })));
    });

  return {
    submit: () => void submit(),
    busy: running || sending,
    /** Leaving the form no longer stops it. */
    sending,
    callOff: () => {
      calledOff.current = true;
    },
    error,
    sent,
    nudge: {
      visible: nudge !== null,
      matchedPhrase: nudge?.phrase ?? null,
      onClose: () => setNudge(null),
      onProceed: () => {
        setNudge(null);
        setIntentAcknowledged(true);
        void submit(true);
      },
    },
    startOver: () => {
      noteSent(null);
      setError(null);
      setIntentAcknowledged(false);
    },
  };
}

const adviceQuestion = (advice: readonly string[], anyway: string) => ({
  title: t('قبل النشر', 'Before you post'),
  message: advice.map((text) => `• ${text}`).join('\n\n'),
  no: t('سأعدّل الآن', "I'll fix them now"),
  yes: anyway,
});

const outcomes = new WeakMap<PushedScreen, SentProject | null>();

/** What came of the project; still there for whoever comes back from a screen that covered the form. */
function useOutcome() {
  const place = useStackPlace();
  const [sent, setSent] = useState(() => outcomes.get(place) ?? null);
  const noteSent = (outcome: SentProject | null) => {
    outcomes.set(place, outcome);
    setSent(outcome);
  };
  return { sent, noteSent };
}

/**
 * What the server would mend; nothing more once it was heard for the same brief. A check that fails
 * finds nothing.
 */
function useAdvice(form: ProjectForm) {
  const heard = useRef<string | null>(null);
  return async () => {
    const draft = projectPrecheckBody(form);
    const key = JSON.stringify(draft);
    const noteHeard = () => {
      heard.current = key;
    };
    if (heard.current === key) return { advice: [], noteHeard };
    const items = await jobsApi.precheck(draft).then(
      (answer) => answer.items ?? [],
      () => [],
    );
    const advice = items
      .filter(({ severity }) => severity !== 'info')
      .map((item) => (isAr ? item.ar : item.en));
    return { advice, noteHeard };
  };
}

function useIsOpen(): () => boolean {
  const open = useRef(false);
  useEffect(() => {
    open.current = true;
    return () => {
      open.current = false;
    };
  }, []);
  return () => open.current;
}
