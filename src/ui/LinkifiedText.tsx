import { useState } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';
import { openUrl } from '@/core/openUrl';
import { ltrIsolate } from '@/core/words';
import { LeaveAppDialog } from './LeaveAppDialog';
import { openLinkedUrl, shortLinkLabel, splitLinkified } from './linkRules';
import { InlineLink } from './Press';

type LinkifiedTextProps = {
  text: string | null | undefined;
  style?: StyleProp<TextStyle>;
  linkStyle?: StyleProp<TextStyle>;
  numberOfLines?: number;
  shortLinks?: boolean;
  /** True when the caller has dealt with the tap itself. */
  onLinkPress?: (url: string) => boolean;
};

/** Text of others, in which web addresses can be tapped. */
export function LinkifiedText({
  text,
  style,
  linkStyle,
  numberOfLines,
  shortLinks = false,
  onLinkPress,
}: LinkifiedTextProps) {
  const [leaving, setLeaving] = useState<{ url: string; host: string } | null>(null);
  const parts = splitLinkified(text);

  const pressLink = (url: string) => {
    if (onLinkPress?.(url)) return;
    openLinkedUrl(url, (outside, host) => setLeaving({ url: outside, host }));
  };
  const leave = () => {
    setLeaving(null);
    if (leaving) void openUrl(leaving.url);
  };

  return (
    <>
      <Text style={style} numberOfLines={numberOfLines}>
        {parts.map(({ text: part, url }, index) =>
          url === null ? (
            part
          ) : (
            <InlineLink
              key={index}
              style={linkStyle}
              onPress={() => pressLink(url)}
              aria-label={part}
            >
              {shortLinks ? ltrIsolate(shortLinkLabel(part)) : part}
            </InlineLink>
          ),
        )}
      </Text>
      {leaving && (
        <LeaveAppDialog host={leaving.host} onCancel={() => setLeaving(null)} onOpen={leave} />
      )}
    </>
  );
}
