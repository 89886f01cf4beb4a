import { getApiError, imagePickerErrorMessage } from '@/core/api/errors';
import { openWebDashboard } from '@/core/openUrl';
import { sessionNumber } from '@/core/personalMemory';
import type { PortfolioItem } from '@/core/records/people';
import { formatCount, t } from '@/core/words';
import { alert } from '@/device/alerts';
import { pickPhotos } from '@/device/photos';
import { askToRemovePicture } from '@/listing/images/RemoveImageButton';
import { useKeptForm } from '@/shell/state/useKeptForm';
import { mayGiveUp } from '@/ui/isConfirmed';
import { useSingleRun } from '@/ui/useSingleRun';
import {
  draftFields,
  EMPTY_PORTFOLIO_DRAFT,
  itemToDraft,
  PORTFOLIO_MAX_IMAGES,
  type PortfolioDraft,
} from './portfolioDraft';
import { NEW_ITEM, tellFailure, workOnPortfolio } from './portfolioWork';
import type { FirstTry } from './portfolioWrites';
import type { Portfolio } from './usePortfolio';

const PHOTO = { limit: 1, quality: 0.8, maxSide: 1600 };

type Written = PortfolioDraft & { firstTry: FirstTry | null };

/** One item as it is being written, and what is done to its pictures. Without an item: a new one. */
export function useItemEditor(item: PortfolioItem | null, { writes, doing, close }: Portfolio) {
  const id = item?.id ?? NEW_ITEM;
  const { form, change, discard, dirty } = useKeptForm<Written>(`portfolio/${id}`, {
    ...(item ? itemToDraft(item) : EMPTY_PORTFOLIO_DRAFT),
    firstTry: null,
  });
  const [picking, pick] = useSingleRun();

  const end = () => {
    discard();
    close();
  };
  const cancel = async () => {
    if (await mayGiveUp(dirty)) end();
  };

  const save = async () => {
    const fields = draftFields(form);
    if (!fields.title_ar || !fields.title_en) {
      return tellFailure(
        id,
        t('العنوان بالعربية والإنجليزية مطلوب.', 'Title in both Arabic and English is required.'),
      );
    }
    const isSaved = await workOnPortfolio({ kind: 'save', item: id }, () =>
      item
        ? writes.save(id, fields)
        : writes.add(fields, form.firstTry, (firstTry) => change({ firstTry })),
    );
    if (isSaved) end();
  };

  const upload = (shown: PortfolioItem) =>
    pick(async () => {
      const session = sessionNumber();
      try {
        if (await writes.hasNewPicture(shown)) return;
        const photo = await choosePhoto();
        if (!photo) return;
        await workOnPortfolio({ kind: 'pictures', item: id }, () =>
          writes.addPicture(shown, photo).catch(offerWebsite),
        );
      } catch (failure) {
        if (session === sessionNumber()) offerWebsite(failure);
      }
    });

  const addImage = () => {
    if (!item) return;
    if (item.images.length >= PORTFOLIO_MAX_IMAGES) tellFull();
    else void upload(item);
  };

  const removeImage = async (path: string) => {
    if (!item || !(await askToRemovePicture())) return;
    void workOnPortfolio({ kind: 'pictures', item: id }, () => writes.removePicture(item, path));
  };

  return {
    draft: form,
    dirty,
    change,
    submitting: doing?.kind === 'save',
    uploadingImage: picking || doing?.kind === 'pictures',
    save: () => void save(),
    cancel: () => void cancel(),
    addImage,
    removeImage,
  };
}

export type ItemEditor = ReturnType<typeof useItemEditor>;

/** One photo from the gallery, or word of why there is none. */
async function choosePhoto() {
  const picked = await pickPhotos(PHOTO);
  if (picked.kind === 'error') {
    alert({
      title: t('تعذّر فتح المعرض', 'Could not open the gallery'),
      message: imagePickerErrorMessage(picked.code),
    });
  }
  const photo = picked.kind === 'photos' ? picked.photos[0] : undefined;
  return photo?.uri ? photo : null;
}

function tellFull(): void {
  const max = formatCount(PORTFOLIO_MAX_IMAGES);
  alert({
    title: t('الحد الأقصى للصور', 'Image limit'),
    message: t(`يمكن إضافة ${max} صور كحد أقصى لكل عنصر.`, `Up to ${max} images per item.`),
  });
}

function offerWebsite(failure: unknown): void {
  void openWebDashboard('/dashboard/profile/edit', {
    title: t('تعذّر إضافة الصورة', 'Could not add image'),
    reason: getApiError(failure),
    openLabel: t('التعديل على الويب', 'Edit on web'),
  });
}
