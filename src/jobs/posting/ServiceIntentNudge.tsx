import { Text, View } from 'react-native';
import { bidiIsolate, t } from '@/core/words';
import { ActionSheet } from '@/ui/ActionSheet';
import { Button } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';

type ServiceIntentNudgeProps = {
  visible: boolean;
  /** The words that read like an offer. */
  matchedPhrase: string | null;
  onProceed: () => void;
  onPublishService: () => void;
  onClose: () => void;
};

/** Asks whose project reads like an offer of their own work whether a service is what they mean. */
export function ServiceIntentNudge({
  visible,
  matchedPhrase,
  onProceed,
  onPublishService,
  onClose,
}: ServiceIntentNudgeProps) {
  const styles = useThemedStyles(makeStyles);
  return (
    <ActionSheet
      visible={visible}
      title={t('هل تقصد نشر خدمة بدلاً من مشروع؟', 'Did you mean to publish a service?')}
      onClose={onClose}
      footNote={
        <View style={styles.buttons}>
          <Button
            label={t('انشر كخدمة بدلاً من ذلك', 'Publish as a service instead')}
            onPress={onPublishService}
          />
          <Button
            label={t('لا، أنا أوظّف لهذا العمل', "No, I'm hiring for this")}
            variant="secondary"
            onPress={onProceed}
          />
        </View>
      }
    >
      <View style={styles.why}>
        <View aria-hidden style={styles.icon}>
          <Icon name="idea" size={20} tone="warning" />
        </View>
        <View style={styles.words}>
          <Text style={styles.text}>
            {t(
              'ما كتبته يبدو وكأنك تعرض خدمة على المشترين، لا أنك تبحث عن شخص لتوظيفه.',
              "What you wrote reads like you're offering a service to buyers, rather than looking to hire someone.",
            )}
          </Text>
          {matchedPhrase ? (
            <Text style={styles.text}>
              {t('لاحظنا عبارة: ', 'We noticed the phrase: ')}
              <Text style={styles.phrase}>{bidiIsolate(matchedPhrase)}</Text>
            </Text>
          ) : null}
        </View>
      </View>
      <View style={[styles.panel, styles.service]}>
        <Text style={styles.panelTitle}>{t('نشر خدمة', 'Publish a service')}</Text>
        <Text style={styles.text}>
          {t(
            'يراها المشترون في السوق ويطلبونها مباشرة بسعرك.',
            'Buyers find it in the marketplace and order it directly at your price.',
          )}
        </Text>
      </View>
      <View style={[styles.panel, styles.project]}>
        <Text style={styles.panelTitle}>{t('نشر مشروع', 'Post a project')}</Text>
        <Text style={styles.text}>
          {t(
            'يقدّم لك البائعون عروض أسعار للعمل، وتختار من بينهم.',
            'Sellers send you proposals for the work, and you pick one.',
          )}
        </Text>
      </View>
    </ActionSheet>
  );
}

const makeStyles = (c: Palette) => ({
  buttons: { gap: spacing[2] },
  why: {
    flexDirection: 'row',
    gap: spacing[2],
    padding: spacing[3],
    borderRadius: radii.lg,
    backgroundColor: c.warning[50],
  },
  icon: { paddingTop: 3 },
  words: { flex: 1, gap: spacing[1] },
  text: text.body(c),
  phrase: text.label(c),
  panel: { padding: spacing[3], borderRadius: radii.lg },
  service: { backgroundColor: c.brand[50] },
  project: { backgroundColor: c.neutral[100] },
  panelTitle: text.item(c),
});
