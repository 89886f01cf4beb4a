import { type ReactNode, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { openAttachmentUrl } from '@/core/api/filesApi';
import { openUrl } from '@/core/openUrl';
import { t } from '@/core/words';
import { alert } from '@/device/alerts';
import { LeaveAppDialog } from '@/ui/LeaveAppDialog';
import { linkHost } from '@/ui/linkRules';
import { PressLink } from '@/ui/Press';
import { useSingleRun } from '@/ui/useSingleRun';

type OpenFileLinkProps = {
  url: string;
  accessibilityLabel: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** Opens a file that somebody handed over; asks first when it lies outside the site. */
export function OpenFileLink({ url, ...link }: OpenFileLinkProps) {
  const [outside, setOutside] = useState<string | null>(null);
  const [, run] = useSingleRun();
  const open = () =>
    run(() =>
      openAttachmentUrl(url, setOutside).catch(() =>
        alert({ title: t('تعذّر فتح الملف', 'Could not open the file') }),
      ),
    );
  const leave = () => {
    setOutside(null);
    if (outside) void openUrl(outside);
  };
  return (
    <>
      <PressLink role="link" onPress={open} {...link} />
      <LeaveAppDialog
        host={outside && linkHost(outside)}
        onCancel={() => setOutside(null)}
        onOpen={leave}
      />
    </>
  );
}
