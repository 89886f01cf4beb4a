import { useEffect, useState } from 'react';
import { attachmentImageUrl, attachmentPreviewUri } from '@/files/attachmentLinks';

type Picture = { state: 'loading' | 'failed' } | { state: 'ready'; uri: string };

/** A file's picture: its small form first, then the whole one, then none. */
export function useAttachmentPicture(url: string) {
  const [picture, setPicture] = useState<Picture>({ state: 'loading' });
  const [whole, setWhole] = useState(false);
  /** Shown full screen. */
  const [viewed, setViewed] = useState<string | null>(null);

  useEffect(() => {
    let wanted = true;
    attachmentImageUrl(url).then(
      (uri) => wanted && setPicture({ state: 'ready', uri }),
      () => wanted && setPicture({ state: 'failed' }),
    );
    return () => {
      wanted = false;
    };
  }, [url]);

  const preview = picture.state === 'ready' ? attachmentPreviewUri(url, picture.uri) : '';
  return {
    state: picture.state,
    uri: picture.state === 'ready' && whole ? picture.uri : preview,
    viewed,
    onError: () => {
      if (picture.state !== 'ready') return;
      if (whole || preview === picture.uri) setPicture({ state: 'failed' });
      else setWhole(true);
    },
    /** The link may have run out since the picture was drawn. */
    view: async () => {
      const held = picture.state === 'ready' ? picture.uri : null;
      setViewed(await attachmentImageUrl(url).catch(() => held));
    },
    close: () => setViewed(null),
  };
}
