import { Text, View } from 'react-native';
import { openOn } from '@/core/openScreen';
import type { ListingNeedingEdits } from '@/core/records/account';
import { useNow } from '@/core/useNow';
import { bidiIsolate, contentAlign, t } from '@/core/words';
import { Button } from '@/ui/Button';
import { CardActionBar } from '@/ui/CardActionBar';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { fonts, spacing } from '@/ui/tokens';
import { KeptRoom } from './KeptRoom';
import { NoticeCard, NoticeRow } from './NoticeCard';
import {
  type EditsAsked,
  editsTitle,
  needsEditsCount,
  needsEditsMeta,
  needsEditsRowHint,
  nextListingStep,
} from './needsEditsTexts';
import { useHomeSummary } from './ownAffairs';

const editService = (id: string) => openOn('profile', { kind: 'edit_service', id });

/** What the reviewers sent back to the seller; else a draft that was never sent to them. */
export function ServicesNeedingEditsCard() {
  const { value: summary, settled } = useHomeSummary();
  return (
    <KeptRoom name="edits" known={settled}>
      {summary && <EditsNotice asked={summary} />}
    </KeptRoom>
  );
}

function EditsNotice({ asked }: { asked: EditsAsked }) {
  const count = needsEditsCount(asked);
  const listed = asked.needing_edits ?? [];
  if (count === 0) return <DraftNotice asked={asked} />;
  if (listed.length === 0) return null;
  return (
    <NoticeCard icon="edit" title={editsTitle(asked)} testID="home-needs-edits">
      {listed.map((item) => (
        <NeedsEditsRow key={item.id} item={item} onEdit={() => editService(item.id)} />
      ))}
      {count > listed.length && (
        <TextLink onPress={() => openOn('profile', { kind: 'my_services' })}>
          {t('كل خدماتي', 'All my services')}
        </TextLink>
      )}
    </NoticeCard>
  );
}

function DraftNotice({ asked }: { asked: EditsAsked }) {
  const step = nextListingStep(asked);
  if (step?.kind !== 'draft') return null;
  return (
    <NoticeCard icon="edit" title={step.line} testID="home-draft">
      <Button
        label={t('أكمل وأرسل للمراجعة', 'Finish and send for review')}
        size="sm"
        onPress={() => editService(step.id)}
      />
    </NoticeCard>
  );
}

type NeedsEditsRowProps = { item: ListingNeedingEdits; onEdit: () => void };

export function NeedsEditsRow({ item, onEdit }: NeedsEditsRowProps) {
  const styles = useThemedStyles(makeStyles);
  const { title, first_reason: reason } = item;
  const meta = needsEditsMeta(item, useNow());
  return (
    <NoticeRow>
      <View style={styles.row}>
        <Text style={[styles.title, { textAlign: contentAlign(title) }]} numberOfLines={2}>
          {title}
        </Text>
        {!!reason && (
          <Text style={styles.reason}>
            <Text style={styles.asked}>{t('طلب المراجع: ', 'The reviewer asked: ')}</Text>
            {bidiIsolate(reason)}
          </Text>
        )}
        <Text style={styles.hint}>{needsEditsRowHint(item)}</Text>
        {meta !== '' && <Text style={styles.meta}>{meta}</Text>}
        <View style={styles.action}>
          <CardActionBar
            about={title}
            primary={{ label: t('عدّل الآن', 'Edit now'), filled: true, onPress: onEdit }}
          />
        </View>
      </View>
    </NoticeRow>
  );
}

const makeStyles = (c: Palette) => ({
  row: { gap: spacing[1], padding: spacing[3] },
  title: text.item(c),
  reason: text.body(c),
  asked: { fontFamily: fonts.arabicMobileSemiBold },
  hint: text.note(c),
  meta: { ...text.note(c), fontFamily: fonts.arabicMobileMedium, color: c.warning[700] },
  action: { marginTop: spacing[2] },
});
