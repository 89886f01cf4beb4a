/** The pictures of a listing: the first is its cover. */
import type { FastifyInstance } from 'fastify';
import { listOf, read, text } from '../fields';
import { receiveUpload } from '../files';
import type { ServiceRow } from '../marketplace';
import { notFound, refuse } from '../refusals';
import type { World } from '../world';
import { MAX_IMAGES } from './listingFields';
import { ownListing, ownView } from './ownListings';
import { pictureSize } from './pictureSize';
import { changeContent, isPublished, sellersVersion } from './versions';
import { noteEdit, refuseRejected } from './writing';

/**
 * Width and height are tested separately: 711×430 and 712×429 are both refused, while exactly
 * 712×430 passes.
 */
const MIN_WIDTH_PX = 712;
const MIN_HEIGHT_PX = 430;

/**
 * Handed to receiveUpload as its check for the raw bytes. Sizes are compared when pictureSize
 * returns one; without a size this check raises no refusal.
 */
function refuseSmall(bytes: Buffer): void {
  const size = pictureSize(bytes);
  if (size && (size.width < MIN_WIDTH_PX || size.height < MIN_HEIGHT_PX))
    throw refuse(
      422,
      `الصورة صغيرة. الحد الأدنى ${MIN_WIDTH_PX}×${MIN_HEIGHT_PX} بكسل.`,
      `The image is too small. It needs at least ${MIN_WIDTH_PX}×${MIN_HEIGHT_PX} px.`,
    );
}

/** Order and removals hold at once; a new picture of a published service waits for the reviewers. */
function setImages(world: World, row: ServiceRow, images: string[]): void {
  // The filter runs over the new list, so `seen` takes over its order and its removals but leaves
  // out pictures that buyers do not have yet. With [a, b] published and [b, c] wanted, `seen` is
  // [b].
  const seen = images.filter((one) => row.images.includes(one));
  // The last one that buyers can see stays until there is another one for them.
  if (isPublished(row) && seen.length > 0) row.images = seen;
  // The complete list, with any new picture in it, goes through changeContent; the assignment
  // above touched just the part buyers already had.
  changeContent(world, row, { images });
  noteEdit(world, row);
}

/**
 * The three routes share one order of steps: ownListing finds the row, refuseRejected stops a
 * rejected one, sellersVersion gives the list to work on, setImages stores the result and ownView
 * answers. Positions and counts therefore refer to the seller's list, which can differ from the
 * one buyers see.
 */
export function register(app: FastifyInstance, world: World): void {
  app.post('/services/:id/images', async (request) => {
    const { row } = ownListing(world, request);
    refuseRejected(row);
    const { file } = await receiveUpload(request, world, {
      folder: 'services',
      only: 'images',
      check: refuseSmall,
    });
    // Read after the upload has finished, with no further await before setImages. Read earlier,
    // the list could be outdated, and two uploads running at once would overwrite each other's
    // picture.
    const { images } = sellersVersion(row);
    if (images.length >= MAX_IMAGES)
      throw refuse(
        409,
        `يمكن إضافة ${MAX_IMAGES} صور كحد أقصى.`,
        `Up to ${MAX_IMAGES} images per service.`,
      );
    setImages(world, row, [...images, file.url]);
    return ownView(world, row);
  });

  app.delete<{ Params: { id: string; place: string } }>(
    '/services/:id/images/:place',
    (request) => {
      const { row } = ownListing(world, request);
      refuseRejected(row);
      const { images } = sellersVersion(row);
      // A place beyond the end, or one that is not a number, finds nothing and ends as not found.
      const removed = images[Number(request.params.place)];
      if (!removed) throw notFound();
      // A draft may lose its last picture; in other states the replacement has to be added first.
      if (images.length === 1 && row.status !== 'draft')
        throw refuse(
          409,
          'الخدمة تحتاج صورة واحدة على الأقل. أضف الجديدة أولاً.',
          'The service needs at least one image. Add the new one first.',
        );
      setImages(
        world,
        row,
        images.filter((one) => one !== removed),
      );
      return ownView(world, row);
    },
  );

  app.put('/services/:id/images/reorder', (request) => {
    const { row } = ownListing(world, request);
    refuseRejected(row);
    const wanted = read(request.body, { images: listOf(text(), { max: MAX_IMAGES }) }).images;
    const { images } = sellersVersion(row);
    // Equal length plus every current picture present makes this a pure reordering. For [a, b],
    // the wish [a, a] fails because b is missing, and [a, b, c] fails on its length.
    if (wanted.length !== images.length || images.some((one) => !wanted.includes(one)))
      throw refuse(
        409,
        'تغيّرت صور الخدمة في هذه الأثناء. راجعها وحاول مرة أخرى.',
        'The images have changed in the meantime. Check them and try again.',
      );
    setImages(world, row, wanted);
    return ownView(world, row);
  });
}
