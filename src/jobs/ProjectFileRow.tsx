import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { JobAttachment } from '@/core/records/projects';
import { isAr } from '@/core/words';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { ProjectImageThumb } from './ProjectImageThumb';
import { formatFileSize, isProjectImage } from './projectFiles';

/** The name and size of a project's file, with what it looks like before them. */
export function ProjectFileRow({ file, end }: { file: JobAttachment; end?: ReactNode }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.row}>
      {isProjectImage(file) ? (
        <ProjectImageThumb file={file} size={TILE} />
      ) : (
        <View style={styles.document}>
          <Text style={styles.kind} maxFontSizeMultiplier={1.3}>
            PDF
          </Text>
        </View>
      )}
      <View style={styles.texts}>
        <Text style={styles.name} numberOfLines={1} ellipsizeMode="middle">
          {file.filename}
        </Text>
        {file.size_bytes != null && (
          <Text style={styles.size}>{formatFileSize(file.size_bytes, isAr)}</Text>
        )}
      </View>
      {end}
    </View>
  );
}

const TILE = 44;

const makeStyles = (c: Palette) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing[3],
    padding: spacing[2],
    borderWidth: 1,
    borderColor: c.neutral[200],
    borderRadius: radii.lg,
  },
  document: {
    width: TILE,
    height: TILE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.lg,
    backgroundColor: c.danger[50],
  },
  kind: { ...text.caption(c), color: c.danger[700] },
  texts: { flex: 1 },
  name: text.item(c),
  size: text.caption(c),
});
