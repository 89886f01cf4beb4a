import { fromProfile, LEAVE, named, onProfile, typing, visits } from './phone.mjs';

/** The largest form of the profile: it opens from the tab, and a long text is typed on in it. */
export function profileEditor(bench) {
  return fromProfile(bench, 'buyer@nuvel.test', async (phone) => {
    const [from, bio] = ['تعديل الملف الشخصي', 'نبذة'].map((label) => onProfile(named(label)));
    await visits(bench, phone, 'profile editor', { from, to: bio, back: LEAVE });
    await phone.tap(from, bio);
    await typing(bench, phone, 'at the end of a long bio', bio, 'نبذة '.repeat(390));
  });
}
