import { ActivityIndicator, Image, Text, View } from 'react-native';
import type { UploadedFile } from '@/core/records/messages';
import { t } from '@/core/words';
import { isInlineImage } from '@/files/attachmentLinks';
import { OpenFileLink } from '@/files/OpenFileLink';
import { fileNameInLine, formatFileSize } from '@/files/uploadWords';
import { Icon } from '@/ui/Icon';
import { ImageLightbox } from '@/ui/ImageLightbox';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { text } from '@/ui/text';
import { useColors, useThemedStyles } from '@/ui/theme';
import { radii, spacing } from '@/ui/tokens';
import { useAttachmentPicture } from './useAttachmentPicture';

export const LONG_PRESS_MS = 350;

type Shared = {
  /** On the fill of the viewer's own messages. */
  isOwn: boolean;
  onLongPress?: () => void;
};

type MessageAttachmentsProps = Shared & { attachments: readonly UploadedFile[] };

/** The files of a message: pictures to look at, and rows that open the rest. */
export function MessageAttachments({ attachments, ...shared }: MessageAttachmentsProps) {
  if (attachments.length === 0) return null;
  return (
    <View style={{ gap: spacing[1] }}>
      {attachments.map((file, index) => {
        const Item = isInlineImage(file) ? AttachmentImage : AttachmentLink;
        return <Item key={`${index} ${file.url}`} attachment={file} {...shared} />;
      })}
    </View>
  );
}

type AttachmentProps = Shared & { attachment: UploadedFile };

export function AttachmentImage({ attachment, isOwn, onLongPress }: AttachmentProps) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const picture = useAttachmentPicture(attachment.url);
  if (picture.state === 'failed') return <AttachmentLink attachment={attachment} isOwn={isOwn} />;
  if (picture.state === 'loading') {
    return (
      <View style={[styles.picture, styles.waiting]}>
        <ActivityIndicator size="small" color={colors.neutral[500]} />
      </View>
    );
  }
  return (
    <>
      <PressLink
        accessibilityLabel={`${t('فتح الصورة ', 'Open photo ')}${attachment.filename}`}
        onPress={picture.view}
        onLongPress={onLongPress}
        delayLongPress={LONG_PRESS_MS}
        style={styles.picture}
      >
        <Image
          source={{ uri: picture.uri }}
          resizeMode="cover"
          onError={picture.onError}
          testID="attachment-picture"
          style={styles.image}
        />
      </PressLink>
      {picture.viewed && (
        <ImageLightbox
          images={[picture.viewed]}
          startIndex={0}
          label={attachment.filename}
          onClose={picture.close}
        />
      )}
    </>
  );
}

export function AttachmentLink({ attachment, isOwn }: Omit<AttachmentProps, 'onLongPress'>) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  const { url, filename, size_bytes: size } = attachment;
  const color = isOwn ? colors.onFill.text : colors.neutral[900];
  return (
    <OpenFileLink url={url} accessibilityLabel={filename} style={styles.file}>
      <Icon name="attach" size={15} color={color} />
      <View style={styles.fileTexts}>
        <Text style={[styles.fileName, { color }]} numberOfLines={1} ellipsizeMode="middle">
          {fileNameInLine(filename, 26)}
        </Text>
        {size > 0 && <Text style={[styles.fileSize, { color }]}>{formatFileSize(size)}</Text>}
      </View>
    </OpenFileLink>
  );
}

const makeStyles = (c: Palette) => ({
  picture: {
    width: 200,
    height: 150,
    maxWidth: '100%',
    borderRadius: radii.lg,
    overflow: 'hidden',
    backgroundColor: c.neutral[300],
  },
  waiting: { alignItems: 'center', justifyContent: 'center' },
  image: { width: '100%', height: '100%' },
  file: { flexDirection: 'row', alignItems: 'center', gap: spacing[2], minHeight: 44 },
  fileTexts: { flexShrink: 1 },
  fileName: { ...text.body(c), textDecorationLine: 'underline' },
  fileSize: { ...text.caption(c), opacity: 0.85 },
});
