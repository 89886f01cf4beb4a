import { Text, View } from 'react-native';
import { isStaff } from '@/core/session/activeMode';
import { bidiIsolate, t } from '@/core/words';
import { announcedAlert } from '@/device/announced';
import { Button } from '@/ui/Button';
import { ErrorNote } from '@/ui/ErrorNote';
import { FormBody } from '@/ui/FormBody';
import { Input } from '@/ui/Input';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { SwitchRow } from '@/ui/SwitchRow';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { GovernoratePicker } from './GovernoratePicker';
import { LegalNameFields } from './LegalNameFields';
import { ProfilePhoto } from './ProfilePhoto';
import { BIO_MAX_LENGTH, bioHint, phoneHint, publicName } from './profileRules';
import { SkillsEditor } from './SkillsEditor';
import { UsernameChangeField } from './UsernameChangeField';
import { useProfileEditor } from './useProfileEditor';

export function EditProfileScreen() {
  const styles = useThemedStyles(makeStyles);
  const editor = useProfileEditor();
  const { user, form, change, saving, banner, fieldErrors, track } = editor;
  return (
    <View style={styles.screen}>
      <ScreenHeader
        title={t('تعديل الملف الشخصي', 'Edit profile')}
        backLabel={t('عودة', 'Back')}
        onBack={editor.leave}
      />
      <FormBody scroller={editor.scrollRef} contentStyle={styles.content}>
        {banner && <ErrorNote message={banner} />}
        <ProfilePhoto user={user} say={editor.setBanner} />
        <LegalNameFields
          user={user}
          form={form}
          change={change}
          errors={fieldErrors}
          track={track}
          editable={!saving}
        />
        <PublicNameFields {...editor} />
        <UsernameChangeField typed={form.username} onType={(username) => change({ username })} />
        <AboutFields {...editor} />
        {user && !isStaff(user) && (
          <SkillsEditor
            skills={form.skills}
            onChange={(skills) => change({ skills })}
            typed={form.new_skill}
            onType={(new_skill) => change({ new_skill })}
            disabled={saving}
          />
        )}
        <View style={styles.actions}>
          <Button
            label={t('حفظ', 'Save')}
            disabled={!editor.canSave}
            loading={saving}
            onPress={editor.save}
          />
          <Button
            label={t('إلغاء', 'Cancel')}
            variant="ghost"
            disabled={saving}
            onPress={editor.leave}
          />
        </View>
      </FormBody>
    </View>
  );
}

type Editor = ReturnType<typeof useProfileEditor>;

/** Under which name others see the person. */
function PublicNameFields({ user, form, change, saving, fieldErrors, track }: Editor) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View ref={track('display_name')}>
      <Input
        label={t('الاسم المعروض', 'Display name')}
        value={form.display_name}
        onChangeText={(display_name) => change({ display_name })}
        autoCapitalize="words"
        editable={!saving}
        helperText={t(
          'اختياري: لقب أو اسم نشاطك التجاري. يجب ألا ينتحل شخصية أحد، ولا كلمات مثل «خبير» أو «معتمد» أو «دعم».',
          'Optional: a nickname or your business name. It must not impersonate anyone or use words like "Expert", "Certified" or "Support".',
        )}
        errorText={fieldErrors.display_name}
      />
      <SwitchRow
        label={t('أظهر اسم عائلتي كاملاً', 'Show my full last name')}
        value={form.show_full_name}
        onChange={(show_full_name) => change({ show_full_name })}
        disabled={saving || form.display_name.trim() !== ''}
      />
      <Text style={styles.preview}>
        {t('يراك الآخرون باسم: ', 'Others see you as: ')}
        <Text style={styles.publicName}>{bidiIsolate(publicName(form, user))}</Text>
      </Text>
    </View>
  );
}

function AboutFields({ user, form, change, saving, fieldErrors, track }: Editor) {
  const styles = useThemedStyles(makeStyles);
  const savedBio = user?.bio ?? '';
  const bio = bioHint(form.bio, savedBio);
  return (
    <View>
      <View ref={track('bio')}>
        <Input
          label={t('نبذة', 'Bio')}
          value={form.bio}
          onChangeText={(typed) => change({ bio: typed })}
          lines={4}
          maxLength={Math.max(BIO_MAX_LENGTH, savedBio.length)}
          editable={!saving}
          helperText={bio.hint}
          errorText={fieldErrors.bio ?? bio.error}
        />
      </View>
      <View ref={track('city')}>
        <GovernoratePicker
          label={t('المحافظة', 'Governorate')}
          value={form.city}
          onChange={(city) => change({ city })}
          disabled={saving}
        />
        {fieldErrors.city && (
          <Text style={styles.error} {...announcedAlert}>
            {fieldErrors.city}
          </Text>
        )}
      </View>
      <View ref={track('phone')}>
        <Input
          label={t('رقم الهاتف', 'Phone number')}
          placeholder="07XX XXX XXXX"
          value={form.phone}
          onChangeText={(phone) => change({ phone })}
          keyboardType="phone-pad"
          autoComplete="tel"
          textContentType="telephoneNumber"
          maxLength={20}
          forceLtr
          editable={!saving}
          helperText={phoneHint(form.phone)}
          errorText={fieldErrors.phone}
        />
      </View>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  content: { gap: spacing[3], padding: PAGE_SIDE, paddingBottom: spacing[10] },
  preview: text.body(c),
  publicName: { ...text.label(c), lineHeight: text.body(c).lineHeight },
  error: { ...text.note(c), color: c.danger[700] },
  actions: { alignItems: 'stretch', gap: spacing[2], marginTop: spacing[4] },
});
