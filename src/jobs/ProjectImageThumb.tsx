import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';
import { openAttachmentUrl } from '@/core/api/filesApi';
import type { JobAttachment } from '@/core/records/projects';
import { t } from '@/core/words';
import { attachmentImageUrl } from '@/files/attachmentLinks';
import { Picture } from '@/ui/Picture';
import { PressLink } from '@/ui/Press';
import type { Palette } from '@/ui/palettes';
import { Spinner } from '@/ui/Spinner';
import { text } from '@/ui/text';
import { useThemedStyles } from '@/ui/theme';
import { radii } from '@/ui/tokens';

type ProjectImageThumbProps = {
  file: JobAttachment;
  /** Makes the tile a button; gets an address that shows the whole picture. */
  onOpen?: (address: string) => void;
  size?: number;
};

/** A project's picture as a square tile. */
export function ProjectImageThumb({ file, onOpen, size = 96 }: ProjectImageThumbProps) {
  const styles = useThemedStyles(makeStyles);
  const address = usePictureAddress(file.thumb_url || file.url);
  const tile = (
    <View style={[styles.tile, { width: size, height: size }]}>
      {address === undefined ? (
        <Spinner />
      ) : (
        <Picture
          sources={address ? [address] : []}
          style={{ width: size, height: size }}
          placeholder={<Text style={styles.missing}>IMG</Text>}
        />
      )}
    </View>
  );
  const label = t(`فتح الصورة ${file.filename}`, `Open photo ${file.filename}`);
  if (!onOpen) return <View aria-hidden>{tile}</View>;
  const open = () =>
    attachmentImageUrl(file.url).then(onOpen, () => openAttachmentUrl(file.url).catch(() => {}));
  return (
    <PressLink accessibilityLabel={label} onPress={open}>
      {tile}
    </PressLink>
  );
}

/** Undefined until it is known, null when there is none. */
function usePictureAddress(url: string) {
  const [found, setFound] = useState<{ url: string; address: string | null } | null>(null);
  useEffect(() => {
    let wanted = true;
    const show = (address: string | null) => wanted && setFound({ url, address });
    attachmentImageUrl(url).then(show, () => show(null));
    return () => {
      wanted = false;
    };
  }, [url]);
  return found?.url === url ? found.address : undefined;
}

const makeStyles = (c: Palette) => ({
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: radii.lg,
    backgroundColor: c.neutral[100],
  },
  missing: text.caption(c),
});
