// Which role, which margin, which press: the first thing to look up for a new screen.
//   text.display   the first words of a full page         PAGE_SIDE     the one side margin
//   text.title     what a page or sheet is about          Pill          a state or kind in a word
//   text.heading   a header bar, a section, a price       CountBadge    a number of things
//   text.item      what a row or card is called           Chip          something to choose
//   text.label     names a field or a group               PressSurface  a row, card or tile
//   text.body      sentences to read                      PressLink     words, an icon, a picture
//   text.note      what adds to an item                   InlineLink    a link within a sentence
//   text.caption   dates, counts, facts at the foot       SkeletonList  frame and height of the card

import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { CountBadge, IconBadge } from '../CountBadge';
import { Icon } from '../Icon';
import { Pill, type PillTone } from '../Pill';
import { InlineLink, PressLink, PressSurface } from '../Press';
import type { Palette } from '../palettes';
import { LINK_HIT } from '../pressStyles';
import { text } from '../text';
import { useThemedStyles } from '../theme';
import { cardFace, spacing } from '../tokens';
import { Sample, SampleGroup } from './Sample';

const SAMPLE_WORDS: Record<keyof typeof text, string> = {
  display: t('أهلاً، سارة', 'Hi, Sarah'),
  title: t('تصميم هوية بصرية بخطّ عربيّ مرسوم يدوياً', 'A visual identity with hand-drawn letters'),
  heading: t('الخدمات المنشورة', 'Published services'),
  item: t('مونتاج ريلز يشدّ المشاهد من أول ثانية', 'Reels that hold the viewer from the start'),
  label: t('البريد الإلكتروني', 'Email address'),
  body: t(
    'أموالك محفوظة حتى تستلم العمل وتوافق عليه. تحرّر الدفعة مباشرةً بعد ذلك.',
    'Your money is kept until the work is there and you accept it.',
  ),
  note: t('يراه المشترون على ملفك العام.', 'Buyers see it on your public profile.'),
  caption: t('قبل يومين', '2 days ago'),
};
const TONES: PillTone[] = ['neutral', 'brand', 'success', 'warning', 'danger', 'solid'];
const nothing = () => {};

export function RoleSamples() {
  const styles = useThemedStyles(makeStyles);
  return (
    <SampleGroup title="Text roles, Pill, CountBadge, presses">
      {(Object.keys(text) as (keyof typeof text)[]).map((role) => (
        <Sample key={role} note={`text.${role}`}>
          <Text style={styles[role]}>{SAMPLE_WORDS[role]}</Text>
        </Sample>
      ))}
      <Sample note="Pill">
        <View style={styles.row}>
          {TONES.map((tone) => (
            <Pill key={tone} tone={tone} label={t('قيد المراجعة', 'In review')} />
          ))}
          <Pill tone="success" icon="check" label={t('مكتمل', 'Completed')} />
        </View>
      </Sample>
      <Sample note="CountBadge, IconBadge">
        <View style={styles.row}>
          <CountBadge count={3} />
          <CountBadge count={12} max={9} tone="brand" />
          <CountBadge count={5} tone="warning" />
          <CountBadge count={150} tone="neutral" />
          <View>
            <Icon name="inbox" size={24} tone="subtle" />
            <IconBadge count={12} ground="page" style={styles.badge} />
          </View>
        </View>
      </Sample>
      <Sample note="PressSurface, PressLink, InlineLink">
        <PressSurface style={styles.card} onPress={nothing}>
          <Text style={styles.item}>{t('بطاقة أو صفّ', 'A row or card')}</Text>
        </PressSurface>
        <PressLink style={LINK_HIT} onPress={nothing}>
          <Text style={styles.label}>
            {t('كلمات أو أيقونة أو صورة', 'Words, an icon, a picture')}
          </Text>
        </PressLink>
        <Text style={styles.body}>
          {t('بالمتابعة توافق على ', 'By continuing you accept the ')}
          <InlineLink onPress={nothing}>{t('الشروط', 'terms')}</InlineLink>.
        </Text>
      </Sample>
    </SampleGroup>
  );
}

const makeStyles = (c: Palette) => ({
  display: text.display(c),
  title: text.title(c),
  heading: text.heading(c),
  item: text.item(c),
  label: text.label(c),
  body: text.body(c),
  note: text.note(c),
  caption: text.caption(c),
  badge: { top: -3, start: 17 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing[2] },
  card: { ...cardFace(c), padding: spacing[4] },
});
