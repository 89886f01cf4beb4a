import { useState } from 'react';
import { type StyleProp, Text, type TextStyle } from 'react-native';
import { openUrl } from '@/core/openUrl';
import { ltrIsolate } from '@/core/words';
import { LeaveAppDialog } from './LeaveAppDialog';
import { openLinkedUrl, shortLinkLabel, splitLinkified } from './linkRules';
import type { Palette } from './palettes';
import { useThemedStyles } from './theme';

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
  const styles = useThemedStyles(makeStyles);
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
            <Text
              key={index}
              style={[styles.link, linkStyle]}
              onPress={() => pressLink(url)}
              role="link"
              aria-label={part}
            >
              {shortLinks ? ltrIsolate(shortLinkLabel(part)) : part}
            </Text>
          ),
        )}
      </Text>
      {leaving && (
        <LeaveAppDialog host={leaving.host} onCancel={() => setLeaving(null)} onOpen={leave} />
      )}
    </>
  );
}

const makeStyles = (c: Palette) => ({
  link: { color: c.brand[600], textDecorationLine: 'underline' },
});
