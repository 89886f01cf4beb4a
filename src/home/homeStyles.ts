import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { elevation, PAGE_SIDE, radii, spacing, typeface } from '@/ui/tokens';

export const WORDMARK_WIDTH = 104;

/** The head of the home page; the skeleton draws its grey blocks with the same measures. */
export const makeHomeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  topBar: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing[2],
    paddingHorizontal: PAGE_SIDE,
  },
  topActions: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: spacing[3] },
  signInPill: {
    flexShrink: 1,
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: spacing[4],
    borderRadius: radii.full,
    backgroundColor: c.brand[50],
  },
  signInText: { ...text.label(c), color: c.brand[700] },
  greeting: { paddingTop: spacing[4], paddingBottom: spacing[4], paddingHorizontal: PAGE_SIDE },
  greetingTitle: { ...text.display(c), ...typeface.semiBold(32, 53) },
  greetingSubtitle: { ...text.body(c), marginTop: spacing[1] },
  searchPill: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    marginHorizontal: PAGE_SIDE,
    paddingHorizontal: spacing[4],
    borderRadius: radii.full,
    borderWidth: 1,
    borderColor: c.neutral[200],
    backgroundColor: c.neutral[0],
    ...elevation.sm,
  },
  searchText: { ...text.body(c), flex: 1, color: c.neutral[500] },
});
