import { useEffect, useEffectEvent, useState } from 'react';
import { servicesApi } from '@/core/api/servicesApi';
import { unlessRefused } from '@/core/reads/sendOnce';
import type { UploadedFile } from '@/core/records/messages';
import type { ServiceOrder } from '@/core/records/orders';
import { pickPhotos } from '@/device/photos';
import { mayLackFiles } from '@/files/missingFiles';
import { pickedPhotoName } from '@/files/photoNames';
import { pickedPhotos } from '@/files/pickedPhotos';
import { useChatUploads } from '@/files/useChatUploads';
import { actOnOrder } from '@/order-actions/orderRead';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useAction } from '@/ui/useAction';
import {
  answersToSend,
  emptyDraft,
  MAX_ANSWER_FILES,
  missingAnswer,
  type RequirementDraft,
} from './requirementRules';

const PHOTO = { quality: 0.8, maxSide: 2400, limit: 1 };

/** A wish to attach something to a question; each is a new one. */
type Attaching = { question: number; kind: 'photo' | 'file' };

/**
 * The buyer's answers to an order's questions. They outlive the sheet, their files with them, until
 * they are sent or the seller asks something else.
 */
export function useRequirementsForm(order: ServiceOrder, onClose: () => void) {
  const questions = order.service?.requirement_questions ?? [];
  const { key, form, change, discard } = useKeptForm<RequirementDraft>(
    `requirements:${order.id}:${JSON.stringify(questions)}`,
    emptyDraft(questions),
  );
  const { busy: sending, error, setError, run } = useAction();

  const write = (question: number, answer: string) => {
    change({ answers: form.answers.map((held, at) => (at === question ? answer : held)) });
    setError(null);
  };

  const changeFiles = (question: number, update: (held: UploadedFile[]) => UploadedFile[]) =>
    change(({ files }) => ({
      files: files.map((held, at) => (at === question ? update(held) : held)),
    }));
  const uploads = useAnswerFiles(key, form.files, changeFiles, setError);

  const send = async () => {
    const missing = missingAnswer(questions, form);
    if (missing) return setError(missing);
    const submit = () =>
      actOnOrder(
        order.id,
        () => servicesApi.submitRequirements(order.id, answersToSend(questions, form)),
        {
          isDone: unlessRefused(
            ({ status }) => status !== 'pending_requirements' && status !== 'cancelled',
          ),
        },
      );
    const done = await run(submit, uploads.mayGoNow);
    if (!done) return;
    discard();
    onClose();
  };

  return {
    questions,
    ...form,
    write,
    ...uploads,
    /** Files are on their way, or the answers are. */
    locked: sending || uploads.uploading,
    sending,
    error,
    send,
  };
}

export type RequirementsForm = ReturnType<typeof useRequirementsForm>;

/** The files of all questions go one way; what is picked is for the question attached to last. */
function useAnswerFiles(
  keptAs: string,
  files: UploadedFile[][],
  changeFiles: (question: number, update: (held: UploadedFile[]) => UploadedFile[]) => void,
  onProblem: (problem: string | null) => void,
) {
  const [attaching, setAttaching] = useState<Attaching>({ question: -1, kind: 'file' });
  const { question } = attaching;

  const uploads = useChatUploads({
    purpose: 'requirements',
    keptAs,
    stagedCount: files[question]?.length ?? 0,
    maxFiles: MAX_ANSWER_FILES,
    field: question,
    onUploaded: (file, field = question) => changeFiles(field, (held) => [...held, file]),
    onProblem,
  });

  const attachPhoto = async () => {
    const photos = await pickedPhotos(pickPhotos(PHOTO));
    const place = (files[question]?.length ?? 0) + 1;
    uploads.enqueue(
      photos.map((photo) => ({ ...photo, name: pickedPhotoName(photo, place, new Date()) })),
    );
  };
  const pick = useEffectEvent(
    () => void (attaching.kind === 'photo' ? attachPhoto() : uploads.pickFiles()),
  );
  // By now the uploads know how much room the question has.
  useEffect(() => {
    if (attaching.question >= 0) pick();
  }, [attaching]);

  return {
    uploading: uploads.busy,
    mayGoNow: () => mayLackFiles(uploads),
    /** Files on their way to a question, or stuck. */
    uploadsOf: (at: number) => uploads.items.filter(({ field }) => field === at),
    cancelUpload: uploads.cancel,
    retryUpload: uploads.retry,
    removeFile: (at: number, url: string) =>
      changeFiles(at, (held) => held.filter((file) => file.url !== url)),
    stopUploads: uploads.stop,
    attach: (next: Attaching) => setAttaching({ ...next }),
  };
}
