import { isRefusal, unlessGone } from '@/core/api/errorBody';
import { type PortfolioFields, portfolioApi } from '@/core/api/portfolioApi';
import { inThisSession, onSessionEnd } from '@/core/personalMemory';
import { changeRead, type ServerRead } from '@/core/reads/serverRead';
import type { PortfolioItem } from '@/core/records/people';
import type { Photo } from '@/device/photos';
import { changedFields } from './portfolioDraft';

type Items = readonly PortfolioItem[];

/** What was sent for a new item, and which items there were before. */
export type FirstTry = { ids: string[]; fields: PortfolioFields };

export const portfolioKey = (username: string) => `own-portfolio:${username}`;

/** The last change got no answer, so that the list on the screen may be wrong. */
let unsure = false;
onSessionEnd(() => {
  unsure = false;
});

const idsOf = (items: Items) => items.map(({ id }) => id);
const isSameList = (one: readonly string[], other: readonly string[]) =>
  one.length === other.length && one.every((entry, place) => entry === other[place]);

const withItem = (now: PortfolioItem | undefined) => (held: PortfolioItem[]) =>
  held.map((one) => (now && one.id === now.id ? now : one));

/** The changes to a seller's portfolio. None is made on a list that is unknown or in doubt. */
export function portfolioWrites(username: string, read: ServerRead<PortfolioItem[]>) {
  const current = async (): Promise<Items> => {
    if (read.value && !unsure) return read.value;
    const items = await inThisSession(portfolioApi.listByUsername(username));
    changeRead<PortfolioItem[]>(portfolioKey(username), () => items);
    unsure = false;
    return items;
  };

  const write: typeof read.write = async (send, how) => {
    try {
      return await read.write(send, how);
    } catch (failure) {
      if (!isRefusal(failure)) unsure = true;
      throw failure;
    }
  };

  const update = (item: PortfolioItem, fields: PortfolioFields) => {
    const changes = changedFields(fields, item);
    if (Object.keys(changes).length === 0) return;
    return write(() => portfolioApi.update(item.id, changes), {
      show: (held, now) => withItem(now)(held),
      isDone: (fresh) =>
        fresh.some(
          (one) => one.id === item.id && Object.keys(changedFields(fields, one)).length === 0,
        ),
    });
  };

  return {
    /** Sends what differs from the item as the server has it. */
    async save(id: string, fields: PortfolioFields): Promise<void> {
      const item = (await current()).find((one) => one.id === id);
      if (item) await update(item, fields);
      // Deleted on another phone: the server says so.
      else await portfolioApi.update(id, fields);
    },

    /**
     * Adds an item. `before`: the first try to add it, as that may have got through; `noteTry` hears
     * of the first one that is made.
     */
    async add(
      fields: PortfolioFields,
      before: FirstTry | null,
      noteTry: (first: FirstTry) => void,
    ): Promise<void> {
      const items = await current();
      const isOf =
        ({ ids, fields: sent }: FirstTry) =>
        (one: PortfolioItem) =>
          !ids.includes(one.id) && one.title_ar === sent.title_ar && one.title_en === sent.title_en;
      const added = before && items.find(isOf(before));
      if (added) {
        await update(added, fields);
        return;
      }
      const first = { ids: idsOf(items), fields };
      noteTry(first);
      await write(() => portfolioApi.create(fields), {
        show: (held, now) => (now ? [...held.filter(({ id }) => id !== now.id), now] : held),
        isDone: (fresh) => fresh.some(isOf(first)),
      });
      if (!read.value) read.reload();
    },

    async remove({ id }: PortfolioItem): Promise<void> {
      await write(() => portfolioApi.delete(id).catch(unlessGone), {
        show: (held) => held.filter((one) => one.id !== id),
        isDone: (fresh) => fresh.every((one) => one.id !== id),
      });
    },

    /** Towards the beginning or the end, as the list stood when its seller pressed. */
    async move({ id }: PortfolioItem, by: 1 | -1): Promise<void> {
      const wanted = idsOf(read.value ?? []);
      const from = wanted.indexOf(id);
      const to = from + by;
      if (from < 0 || to < 0 || to >= wanted.length) return;
      wanted.splice(to, 0, ...wanted.splice(from, 1));
      const isDone = (items: Items) => isSameList(idsOf(items), wanted);
      if (isDone(await current())) return;
      await write(() => portfolioApi.reorder(wanted), {
        atOnce: true,
        show: (held, now) =>
          now ?? [...held].sort((a, b) => wanted.indexOf(a.id) - wanted.indexOf(b.id)),
        isDone,
      });
    },

    /** Whether an earlier picture, of which nobody had heard, has come after all. */
    async hasNewPicture({ id, images }: PortfolioItem): Promise<boolean> {
      const now = (await current()).find((one) => one.id === id);
      return now?.images.some((path) => !images.includes(path)) ?? false;
    },

    async addPicture({ id, images }: PortfolioItem, photo: Photo): Promise<void> {
      await write(() => portfolioApi.uploadImage(id, photo), {
        show: (held, now) => withItem(now)(held),
        isDone: (fresh) =>
          fresh.some((one) => one.id === id && one.images.some((path) => !images.includes(path))),
      });
    },

    /** The server knows pictures by their place alone: that is looked up in a list that is right. */
    async removePicture({ id }: PortfolioItem, path: string): Promise<void> {
      const item = (await current()).find((one) => one.id === id);
      const place = item?.images.indexOf(path) ?? -1;
      if (place < 0) return;
      await write(() => portfolioApi.removeImage(id, place), {
        show: (held, now) => withItem(now)(held),
        isDone: (fresh) => fresh.every((one) => one.id !== id || !one.images.includes(path)),
      });
    },
  };
}
