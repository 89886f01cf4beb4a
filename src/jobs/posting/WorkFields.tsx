import { Text, View } from 'react-native';
import { t } from '@/core/words';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { SectionHeader } from '@/ui/SectionHeader';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { growingFrom } from '@/ui/wrappingRow';
import { BRIEF_TEMPLATE } from './briefTemplate';
import type { ChangeProject } from './projectForm';
import { BRIEF_MAX, TITLE_MAX } from './projectFormRules';

type FieldProps = {
  value: string;
  change: ChangeProject;
  problem: string | null | undefined;
  disabled: boolean;
};

export function ProjectTitleField({ value, change, problem, disabled }: FieldProps) {
  return (
    <View>
      <SectionHeader title={t('ما الذي تحتاجه؟', 'What do you need done?')} />
      <Input
        label={t('عنوان يصف ما تحتاجه', 'Headline: what you need done')}
        accessibilityLabel={t('عنوان المشروع', 'Project title')}
        placeholder={t(
          'مثال: أحتاج تصميم شعار لمطعمي في بغداد',
          'e.g. I need a logo for my restaurant in Baghdad',
        )}
        spellCheck
        autoCorrect
        lines={1}
        maxLength={TITLE_MAX}
        editable={!disabled}
        value={value}
        onChangeText={(title) => change({ title })}
        helperText={t(
          'ابدأ بما تحتاجه أنت، لا بما تقدّمه. البائعون يقرؤون هذا ليرسلوا عروض أسعارهم.',
          'Start with what you need, not what you offer. Sellers read this to send their proposals.',
        )}
        errorText={problem ?? undefined}
      />
    </View>
  );
}

export function BriefField({ value, change, problem, disabled }: FieldProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View>
      <View style={styles.head}>
        <Text style={[styles.label, growingFrom(LABEL_WIDTH)]}>
          {t('صِف العمل المطلوب', 'Describe the work')}
        </Text>
        {value === '' && (
          <TextLink
            role="button"
            disabled={disabled}
            onPress={() => change({ description: BRIEF_TEMPLATE })}
          >
            {t('استخدم قالباً', 'Use a template')}
          </TextLink>
        )}
      </View>
      <View style={styles.field}>
        <Input
          accessibilityLabel={t('وصف المشروع', 'Project description')}
          placeholder={t(
            'مثال: أحتاج شعاراً لمطعم مشاوي جديد في الكرادة. أريد ثلاثة مقترحات بالألوان الأحمر والأسود، وأستلم الملف النهائي بصيغة PNG وPDF.',
            "e.g. I need a logo for a new grill restaurant in Karrada. I'd like three concepts in red and black, and the final files as PNG and PDF.",
          )}
          spellCheck
          autoCorrect
          lines={6}
          maxLength={BRIEF_MAX}
          editable={!disabled}
          value={value}
          onChangeText={(description) => change({ description })}
          helperText={t(
            'البريف الجيد يذكر ما تحتاجه، ولأي نشاط، وما ستستلمه في النهاية.',
            "A good brief says what you need, what it's for, and what you'll receive at the end.",
          )}
          errorText={problem ?? undefined}
        />
      </View>
    </View>
  );
}

/** With less room words break in the middle: the link goes below. */
const LABEL_WIDTH = 110;

const makeStyles = (c: Palette) => ({
  // As high as the link, which comes and goes.
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: spacing[3],
    minHeight: 44,
    marginTop: spacing[3],
  },
  label: text.label(c),
  // The field brings the room for a label along, which stands above already.
  field: { marginTop: -spacing[4] },
});
