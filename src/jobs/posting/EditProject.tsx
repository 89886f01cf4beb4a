import { View } from 'react-native';
import { useBackNavigation } from '@/core/tabPlace';
import { t } from '@/core/words';
import { Button } from '@/ui/Button';
import { EmptyState } from '@/ui/EmptyState';
import type { Palette } from '@/ui/palettes';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { Spinner } from '@/ui/Spinner';
import { useThemedStyles } from '@/ui/theme';
import { ProjectFormPage } from './ProjectFormPage';
import { SentProjectPage } from './SentProjectPage';
import { useProjectEditing } from './useProjectEditing';

export function EditProject({ id }: { id: string }) {
  const styles = useThemedStyles(makeStyles);
  const editing = useProjectEditing(id);
  const close = useBackNavigation();
  const title = t('تعديل المشروع', 'Edit project');

  if (editing.submission.sent) {
    return (
      <SentProjectPage sent={editing.submission.sent} isEdited onBack={close}>
        <Button label={t('تم', 'Done')} onPress={close} />
      </SentProjectPage>
    );
  }
  if (editing.state !== 'ready') {
    return (
      <View style={styles.screen}>
        <ScreenHeader title={title} backLabel={t('عودة', 'Back')} onBack={close} />
        {editing.state === 'loading' ? (
          <Spinner fillsPage />
        ) : (
          <NothingToEdit isLocked={editing.state === 'locked'} onBack={close} />
        )}
      </View>
    );
  }
  return (
    <ProjectFormPage
      {...editing}
      isEdited
      title={title}
      onBack={editing.leave}
      introduction={t(
        'يمكنك تعديل مشروعك حتى يصله أول عرض سعر.',
        'You can edit your project until its first proposal arrives.',
      )}
      submitLabel={
        editing.isDraft ? t('نشر المشروع', 'Post project') : t('حفظ التعديلات', 'Save changes')
      }
    />
  );
}

function NothingToEdit({ isLocked, onBack }: { isLocked: boolean; onBack: () => void }) {
  const action = { label: t('عودة', 'Back'), onPress: onBack };
  if (!isLocked) {
    return (
      <EmptyState
        icon="alert"
        title={t('تعذّر تحميل المشروع', 'Could not load the project')}
        action={action}
      />
    );
  }
  return (
    <EmptyState
      icon="lock"
      title={t('لا يمكن تعديل هذا المشروع', "This project can't be edited")}
      body={t(
        'يمكن تعديل المشروع حتى يصله أول عرض سعر فقط. إذا تغيّرت التفاصيل، أغلقه وانشر مشروعاً جديداً.',
        'A project can be edited only until its first proposal arrives. If the details changed, close it and post a new one.',
      )}
      action={action}
    />
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
});
