import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import type { Photo } from '@/device/photos';
import { useSingleRun } from '@/ui/useSingleRun';
import { MAX_SERVICE_IMAGES, pickServiceImages } from '../images/serviceImages';

type ChangeImages = (news: (now: { images: Photo[] }) => { images: Photo[] }) => void;

/** The pictures of a listing that the server doesn't have yet. */
export function useNewPictures(images: readonly Photo[], change: ChangeImages) {
  const [picking, run] = useSingleRun();

  const add = () =>
    run(async () => {
      const room = MAX_SERVICE_IMAGES - images.length;
      if (room <= 0) return;
      const pick = await pickServiceImages(room);
      if (pick.kind === 'error') {
        alert({ title: t('تعذّر فتح المعرض', 'Could not open the gallery'), message: pick.message });
      }
      if (pick.kind !== 'picked') return;
      change(({ images: held }) => {
        const isNew = ({ uri }: Photo) => held.every((one) => one.uri !== uri);
        return { images: [...held, ...pick.images.filter(isNew)].slice(0, MAX_SERVICE_IMAGES) };
      });
      if (pick.tooSmall) {
        alert({ title: t('الصورة صغيرة جداً', 'Image too small'), message: pick.tooSmall });
      }
    });

  const remove = (uri: string) => {
    change(({ images: held }) => ({ images: held.filter((one) => one.uri !== uri) }));
  };

  return { picking, add, remove };
}
