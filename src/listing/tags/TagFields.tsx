import { useState } from 'react';
import { Text, View } from 'react-native';
import { formatCount, t } from '@/core/words';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import type { ChangeServiceForm } from '../listingForm';
import { AddLink, RemoveLink } from '../rowLinks';
import { useRowFocus } from '../useRowFocus';
import { joinTags, MAX_TAGS, spreadTags, tagTexts } from './tagRules';

type TagFieldsProps = {
  /** The tags joined by ", ". */
  value: string;
  change: ChangeServiceForm;
};

/** A field for each tag. */
export function TagFields({ value, change }: TagFieldsProps) {
  const styles = useThemedStyles(makeStyles);
  const { texts, write, show } = useTagTexts(value, change);
  const { fieldAt, focus } = useRowFocus();
  const used = texts.filter((tag) => tag.trim()).length;
  const [max, count] = [formatCount(MAX_TAGS), formatCount(used)];

  const type = (place: number, typed: string) => {
    const spread = spreadTags(texts, place, typed);
    write(spread);
    const next = spread.indexOf('', place + 1);
    if (spread.length > texts.length && next > place) focus(next);
  };
  const add = () => {
    show([...texts, '']);
    focus(texts.length);
  };

  return (
    <View style={styles.section}>
      <Text style={styles.label}>
        {t('الكلمات المفتاحية (٣ على الأقل)', 'Tags (at least 3)')}
        <Text style={styles.required}> *</Text>
      </Text>
      <Text style={styles.hint}>
        {t(
          `كلمة أو كلمتان في كل حقل، يبحث بها المشتري عن خدمتك. حتى ${max} كلمات مفتاحية (${count}/${max}).`,
          `A word or two per field that buyers search for. Up to ${max} tags (${count}/${max}).`,
        )}
      </Text>
      {texts.map((tag, place) => {
        const number = formatCount(place + 1);
        return (
          <View key={place} style={styles.row}>
            <View style={styles.field}>
              <Input
                inputRef={fieldAt(place)}
                accessibilityLabel={t(`كلمة مفتاحية ${number}`, `Tag ${number}`)}
                placeholder={
                  place === 0
                    ? t('مثال: تصميم شعار', 'e.g. logo design')
                    : t(`كلمة مفتاحية ${number}`, `Tag ${number}`)
                }
                value={tag}
                onChangeText={(typed) => type(place, typed)}
              />
            </View>
            {texts.length > 1 && (
              <RemoveLink
                spoken={t(`حذف الكلمة المفتاحية ${number}`, `Remove tag ${number}`)}
                onPress={() => write(texts.filter((_, at) => at !== place))}
              />
            )}
          </View>
        );
      })}
      {texts.length < MAX_TAGS && (
        <AddLink
          label={t('+ إضافة كلمة مفتاحية', '+ Add a tag')}
          spoken={t('إضافة كلمة مفتاحية', 'Add a tag')}
          onPress={add}
        />
      )}
    </View>
  );
}

/** The fields as typed, with blanks and empty ones; new when the form gets other tags from outside. */
function useTagTexts(value: string, change: ChangeServiceForm) {
  const [held, setHeld] = useState(() => ({ value, texts: tagTexts(value) }));
  const isEcho = value === held.value || value === joinTags(held.texts);
  const texts = isEcho ? held.texts : tagTexts(value);
  if (value !== held.value) setHeld({ value, texts });

  const show = (shown: string[]) => setHeld({ value, texts: shown });
  const write = (typed: string[]) => {
    show(typed);
    change({ tagsRaw: joinTags(typed) });
  };
  return { texts, show, write };
}

const makeStyles = (c: Palette) => ({
  section: { marginTop: spacing[4] },
  label: text.label(c),
  required: { color: c.danger[600] },
  hint: text.note(c),
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing[3] },
  field: { flex: 1, marginTop: -spacing[2] },
});
