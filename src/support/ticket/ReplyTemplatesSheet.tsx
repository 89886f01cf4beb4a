import { Text } from 'react-native';
import { supportApi } from '@/core/api/supportApi';
import { useServerRead } from '@/core/reads/serverRead';
import type { SupportMacro } from '@/core/records/support';
import { contentAlign, t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { LoadError } from '@/ui/LoadError';
import { PressSurface } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { Segments } from '@/ui/Segments';
import { Spinner } from '@/ui/Spinner';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { cardFace, spacing } from '@/ui/tokens';
import { macroBodyForCustomer, type TemplateLanguage } from './replyTemplates';

type ReplyTemplatesSheetProps = {
  language: TemplateLanguage;
  onLanguage: (language: TemplateLanguage) => void;
  onPick: (macro: SupportMacro) => void;
  onClose: () => void;
};

/** Replies that are sent often. */
export function ReplyTemplatesSheet(props: ReplyTemplatesSheetProps) {
  const { language, onLanguage, onPick, onClose } = props;
  const { value, error, reload } = useServerRead<SupportMacro[]>('support-macros', {
    ask: supportApi.listMacros,
  });
  return (
    <ActionSheet
      title={t('قوالب الرد', 'Reply templates')}
      intro={t(
        'تُكتب بلغة العميل افتراضياً، مع ملء الاسم تلقائياً. استبدل ما بين {…} قبل الإرسال.',
        "Defaults to the customer's language with names filled in. Replace anything left in {…} before sending.",
      )}
      minHeight="60%"
      onClose={onClose}
    >
      <Segments
        compact
        label={t('لغة القوالب', 'Language of the templates')}
        segments={[
          { value: 'ar', label: 'عربي' },
          { value: 'en', label: 'English' },
        ]}
        selected={language}
        onSelect={onLanguage}
      />
      {value ? (
        value.map((macro) => (
          <Template key={macro.id} macro={macro} language={language} onPick={onPick} />
        ))
      ) : error === null ? (
        <Spinner />
      ) : (
        <LoadError message={error} onRetry={reload} />
      )}
    </ActionSheet>
  );
}

type TemplateProps = Pick<ReplyTemplatesSheetProps, 'language' | 'onPick'> & {
  macro: SupportMacro;
};

function Template({ macro, language, onPick }: TemplateProps) {
  const styles = useThemedStyles(makeStyles);
  const label = (language === 'en' && macro.label_en) || macro.label_ar || macro.label_en;
  const body = macroBodyForCustomer(macro, language);
  return (
    <PressSurface
      accessibilityLabel={label}
      accessibilityHint={body}
      onPress={() => onPick(macro)}
      style={styles.card}
    >
      <Text style={[styles.label, { textAlign: contentAlign(label) }]} numberOfLines={1}>
        {label}
      </Text>
      <Text style={[styles.body, { textAlign: contentAlign(body) }]} numberOfLines={2}>
        {body}
      </Text>
    </PressSurface>
  );
}

const makeStyles = (c: Palette) => ({
  card: { ...cardFace(c), paddingVertical: spacing[2], paddingHorizontal: spacing[4] },
  label: text.item(c),
  body: { ...text.body(c), color: c.neutral[600] },
});
