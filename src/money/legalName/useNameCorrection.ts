import { useEffect, useState } from 'react';
import { getApiError, imagePickerErrorMessage } from '@/core/api/errors';
import { unlessRefused } from '@/core/reads/sendOnce';
import type { ServerRead } from '@/core/reads/serverRead';
import type { User } from '@/core/records/account';
import { useInFront } from '@/core/tabPlace';
import { isAr, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { type Photo, pickPhotos } from '@/device/photos';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { useSilentAction } from '@/ui/useAction';
import {
  type LegalNameRequest,
  legalNameRequestApi,
  type NameCorrection,
} from './legalNameRequestApi';
import {
  type Classification,
  ID_PHOTO_MAX_BYTES,
  idPhotoProblem,
  idPhotoRequired,
  sameLegalName,
} from './legalNameRules';

const CLASSIFY_DELAY_MS = 500;
const EMPTY: NameCorrection = { first: '', last: '', note: '', photo: null };
const PHOTO = { limit: 1, quality: 0.8, maxSide: 1600 };

type Correction = {
  user: User;
  request: ServerRead<LegalNameRequest | null>;
  onSent: () => void;
};

/** The form that asks the support team for another legal name. */
export function useNameCorrection({ user, request, onSent }: Correction) {
  const { form, change, discard } = useKeptForm('legal-name', EMPTY);
  const { first, last, photo } = form;
  const [wantsPhoto, setWantsPhoto] = useState(false);
  const { busy: sending, error, setError, run } = useSilentAction();
  const inFront = useInFront();

  const isFilled = first.trim() !== '' && last.trim() !== '';
  const differs = isFilled && !sameLegalName(first, last, user);
  const { checking, classification } = useClassification(first, last, differs);
  const needsPhoto = idPhotoRequired(classification);

  const choosePhoto = async () => {
    // A phone without a picker: nothing to be done about it here.
    const pick = await pickPhotos(PHOTO).catch(() => null);
    if (pick?.kind === 'photos' && pick.photos[0]) {
      setError(null);
      change({ photo: pick.photos[0] });
    }
    if (pick?.kind === 'error')
      alert({
        title: t('تعذّر فتح المعرض', 'Could not open gallery'),
        message: imagePickerErrorMessage(pick.code),
      });
  };

  const fault = (): string | null => {
    if (!isFilled)
      return t(
        'اكتب الاسم الأول واسم العائلة كما في الهوية.',
        'Enter your first and last name as on your ID.',
      );
    if (!differs) return t('هذا هو اسمك القانوني الحالي.', 'That is already your legal name.');
    return needsPhoto || photo ? idPhotoProblem(judged(photo), ID_PHOTO_MAX_BYTES, isAr) : null;
  };

  const send = async () => {
    const problem = fault();
    if (problem) return setError(problem);
    const fallback = t('تعذّر إرسال الطلب.', "Couldn't send the request.");
    const file = async () => {
      try {
        await request.write(() => legalNameRequestApi.submit(form), {
          show: (held, filed) => filed ?? held,
          isDone: unlessRefused((fresh) => fresh?.status === 'pending'),
        });
      } catch (failure) {
        if (!inFront())
          alert({
            title: t('تعذّر الحفظ', 'Could not save'),
            message: getApiError(failure, fallback),
          });
        throw failure;
      }
    };
    if (!(await run(file, undefined, fallback))) return;
    discard();
    onSent();
    alert({
      title: t('تم الإرسال', 'Sent'),
      message: t('أُرسل طلبك إلى فريق الدعم.', 'Your request was sent to our support team.'),
    });
  };

  const isJudged = differs && !checking;
  return {
    form,
    change: (typed: Partial<NameCorrection>) => {
      setError(null);
      change(typed);
    },
    checking: differs && checking,
    needsNoPhoto: isJudged && !needsPhoto,
    // A photo that is going to be sent is always in sight.
    showsPhoto: photo !== null || (isJudged && (needsPhoto || wantsPhoto)),
    askForPhoto: () => setWantsPhoto(true),
    choosePhoto,
    sending,
    error,
    send,
  };
}

const judged = (photo: Photo | null) =>
  photo && { type: photo.type ?? 'image/jpeg', size: photo.size ?? 0 };

/** What the server makes of the names, once the typing rests. */
function useClassification(first: string, last: string, wanted: boolean) {
  const names = JSON.stringify([first, last]);
  const [judgement, setJudgement] = useState<{
    names: string;
    classification: Classification | null;
  } | null>(null);
  useEffect(() => {
    if (!wanted) return;
    let isLatest = true;
    const timer = setTimeout(async () => {
      const classification = await legalNameRequestApi.classify(first, last).catch(() => null);
      if (isLatest) setJudgement({ names, classification });
    }, CLASSIFY_DELAY_MS);
    return () => {
      isLatest = false;
      clearTimeout(timer);
      setJudgement(null);
    };
  }, [first, last, names, wanted]);
  const known = wanted && judgement?.names === names ? judgement : null;
  return { checking: wanted && !known, classification: known?.classification ?? null };
}
