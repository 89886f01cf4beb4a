import { Text, View } from 'react-native';
import type { PortfolioItem } from '@/core/records/people';
import type { Category, Service } from '@/core/records/services';
import { bidiIsolate, formatCount, isAr, ownDirection, t, typedAlign } from '@/core/words';
import { announced } from '@/device/announced';
import { detectMediaProvider, mediaProviderLabel } from '@/discover/sellers/mediaLinks';
import { ChoiceChips } from '@/ui/ChoiceChips';
import { EditingCard } from '@/ui/EditingCard';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { useOpeningEditor } from '../openingEditor';
import { ItemImages } from './ItemImages';
import {
  PORTFOLIO_DESC_MAX_CHARS,
  PORTFOLIO_MAX_TOOLS,
  PORTFOLIO_TITLE_MAX_CHARS,
} from './portfolioDraft';
import { type ItemEditor, useItemEditor } from './useItemEditor';
import type { Portfolio } from './usePortfolio';

type DraftCardProps = {
  /** None: it is a new one. */
  item: PortfolioItem | null;
  portfolio: Portfolio;
  categories: readonly Category[];
  /** The seller's active services. */
  myServices: readonly Service[];
  error: string | null;
};

/** An item of the portfolio while it is being written. */
export function DraftCard({ item, portfolio, categories, myServices, error }: DraftCardProps) {
  const styles = useThemedStyles(makeStyles);
  const editor = useItemEditor(item, portfolio);
  const opening = useOpeningEditor(editor.dirty || item !== null);
  const { submitting, uploadingImage } = editor;
  return (
    <View {...opening.place}>
      <EditingCard
        isNew={item === null}
        saving={submitting}
        disabled={uploadingImage}
        error={error}
        onSave={editor.save}
        onCancel={editor.cancel}
      >
        <Texts {...editor} autoFocus={opening.autoFocus} />
        <Choices {...editor} categories={categories} myServices={myServices} />
        <ToolsAndLink {...editor} />
        {item ? (
          <ItemImages images={item.images} {...editor} />
        ) : (
          <Text style={styles.later}>
            {t('احفظ أولاً، ثم أضف الصور.', 'Save first, then add images.')}
          </Text>
        )}
      </EditingCard>
    </View>
  );
}

type PartProps = Pick<ItemEditor, 'draft' | 'change' | 'submitting'>;

function Texts({ draft, change, submitting, autoFocus }: PartProps & { autoFocus: boolean }) {
  return (
    <View>
      <Input
        label={t('العنوان (عربي)', 'Title (Arabic)')}
        autoFocus={autoFocus}
        style={{ textAlign: typedAlign(draft.titleAr) }}
        maxLength={PORTFOLIO_TITLE_MAX_CHARS}
        editable={!submitting}
        value={draft.titleAr}
        onChangeText={(titleAr) => change({ titleAr })}
      />
      <Input
        label={t('العنوان (إنجليزي)', 'Title (English)')}
        forceLtr
        maxLength={PORTFOLIO_TITLE_MAX_CHARS}
        editable={!submitting}
        value={draft.titleEn}
        onChangeText={(titleEn) => change({ titleEn })}
      />
      <Input
        label={t('الوصف (عربي)', 'Description (Arabic)')}
        lines={3}
        style={{ textAlign: typedAlign(draft.descAr) }}
        maxLength={PORTFOLIO_DESC_MAX_CHARS}
        editable={!submitting}
        value={draft.descAr}
        onChangeText={(descAr) => change({ descAr })}
      />
      <Input
        label={t('الوصف (إنجليزي)', 'Description (English)')}
        lines={3}
        forceLtr
        maxLength={PORTFOLIO_DESC_MAX_CHARS}
        editable={!submitting}
        value={draft.descEn}
        onChangeText={(descEn) => change({ descEn })}
      />
    </View>
  );
}

/** In the place of a choice that was not made. */
const NO_CHOICE = { value: '', label: t('بدون', 'None') };

type ChoicesProps = PartProps & Pick<DraftCardProps, 'categories' | 'myServices'>;

function Choices({ draft, change, submitting, categories, myServices }: ChoicesProps) {
  return (
    <View>
      {categories.length > 0 && (
        <ChoiceChips
          label={t('الفئة', 'Category')}
          choices={[
            NO_CHOICE,
            ...categories.map(({ id, name_ar, name_en }) => ({
              value: id,
              label: t(name_ar, name_en),
            })),
          ]}
          selected={draft.categoryId ?? ''}
          disabled={submitting}
          onSelect={(id) => change({ categoryId: id || null })}
        />
      )}
      {myServices.length > 0 && (
        <ChoiceChips
          label={t('اربط بخدمة (اختياري)', 'Link a service (optional)')}
          choices={[NO_CHOICE, ...myServices.map(({ id, title }) => ({ value: id, label: title }))]}
          selected={draft.serviceId ?? ''}
          disabled={submitting}
          onSelect={(id) => change({ serviceId: id || null })}
        />
      )}
    </View>
  );
}

function ToolsAndLink({ draft, change, submitting }: PartProps) {
  const styles = useThemedStyles(makeStyles);
  const max = formatCount(PORTFOLIO_MAX_TOOLS);
  const link = draft.mediaUrl.trim();
  return (
    <View>
      <Input
        label={t('الأدوات/المهارات', 'Tools / skills')}
        placeholder={t('مثال: React، Figma، Photoshop', 'e.g. React, Figma, Photoshop')}
        helperText={t(`افصل بفاصلة. حتى ${max}.`, `Comma-separated. Up to ${max}.`)}
        editable={!submitting}
        value={draft.toolsRaw}
        onChangeText={(toolsRaw) => change({ toolsRaw })}
      />
      <Input
        label={t('رابط فيديو أو صوت (اختياري)', 'Video/audio link (optional)')}
        placeholder="https://youtu.be/…"
        helperText={ownDirection(
          t('YouTube أو Vimeo أو SoundCloud فقط.', 'YouTube, Vimeo, or SoundCloud only.'),
        )}
        forceLtr
        autoCapitalize="none"
        autoCorrect={false}
        keyboardType="url"
        inputMode="url"
        editable={!submitting}
        value={draft.mediaUrl}
        onChangeText={(mediaUrl) => change({ mediaUrl })}
      />
      {link !== '' && (
        <Text style={styles.linkHint} {...announced}>
          {linkHint(link)}
        </Text>
      )}
    </View>
  );
}

function linkHint(link: string): string {
  const provider = detectMediaProvider(link);
  if (!provider) {
    return t(
      'رابط غير معروف. لن يُحفظ ما لم يكن من يوتيوب أو Vimeo أو SoundCloud.',
      'Unrecognized link. Won’t save unless it’s YouTube, Vimeo, or SoundCloud.',
    );
  }
  return `${t('سيظهر كـ ', 'Will show as ')}"${bidiIsolate(mediaProviderLabel(provider, isAr))}"`;
}

const makeStyles = (c: Palette) => ({
  later: text.note(c),
  linkHint: { ...text.note(c), marginTop: spacing[1], color: c.neutral[800] },
});
