import { useState } from 'react';
import { Text, View } from 'react-native';
import type { JobAttachment } from '@/core/records/projects';
import { formatCount, t } from '@/core/words';
import { OpenFileLink } from '@/files/OpenFileLink';
import { ImageLightbox } from '@/ui/ImageLightbox';
import type { Palette } from '@/ui/palettes';
import { TextLink } from '@/ui/TextLink';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { spacing } from '@/ui/tokens';
import { ProjectFileRow } from './ProjectFileRow';
import { ProjectImageThumb } from './ProjectImageThumb';
import { isProjectImage } from './projectFiles';

type ProjectAttachmentsListProps = {
  files: readonly JobAttachment[];
  signedIn: boolean;
  /** A guest wants to see them. */
  onSignIn: () => void;
};

/** The files of a project for those who read it; guests only learn that there are some. */
export function ProjectAttachmentsList({ files, signedIn, onSignIn }: ProjectAttachmentsListProps) {
  const styles = useThemedStyles(makeStyles);
  const [viewed, setViewed] = useState<string | null>(null);
  if (files.length === 0) return null;
  if (!signedIn) return <SignInInvitation count={files.length} onSignIn={onSignIn} />;
  const images = files.filter(isProjectImage);
  const documents = files.filter((file) => !isProjectImage(file));
  return (
    <View style={styles.files}>
      {images.length > 0 && (
        <View style={styles.images}>
          {images.map((file) => (
            <ProjectImageThumb key={file.url} file={file} onOpen={setViewed} />
          ))}
        </View>
      )}
      {documents.map((file) => (
        <OpenFileLink key={file.url} url={file.url} accessibilityLabel={file.filename}>
          <ProjectFileRow file={file} />
        </OpenFileLink>
      ))}
      {viewed !== null && (
        <ImageLightbox images={[viewed]} startIndex={0} onClose={() => setViewed(null)} />
      )}
    </View>
  );
}

function SignInInvitation({ count, onSignIn }: { count: number; onSignIn: () => void }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.invitation}>
      <Text style={styles.note}>
        {t(
          `في هذا المشروع ملفات مرفقة (${formatCount(count)}).`,
          `This project has ${count} attached file${count === 1 ? '' : 's'}.`,
        )}
      </Text>
      <TextLink onPress={onSignIn}>{t('سجّل الدخول لعرضها', 'Sign in to view them')}</TextLink>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  files: { gap: spacing[2] },
  images: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing[2] },
  invitation: { alignItems: 'flex-start' },
  note: text.body(c),
});
