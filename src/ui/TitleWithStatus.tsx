import type { Ref } from 'react';
import { type StyleProp, Text, type TextProps, type TextStyle, View } from 'react-native';
import { contentAlign } from '@/core/words';
import { StatusPill, type StatusPillProps } from './StatusPill';
import { spacing } from './tokens';
import { growingFrom } from './wrappingRow';

type TitleWithStatusProps = Omit<TextProps, 'style' | 'children'> & {
  ref?: Ref<Text>;
  title: string;
  status: StatusPillProps;
  style: StyleProp<TextStyle>;
};

/** The head of a card: the status stands beside the title, or below where letters are too large. */
export function TitleWithStatus({ title, status, style, ...text }: TitleWithStatusProps) {
  return (
    <View style={row}>
      <View style={growingFrom(LEAST_TITLE_WIDTH)}>
        <Text {...text} style={[style, { textAlign: contentAlign(title) }]}>
          {title}
        </Text>
      </View>
      <StatusPill {...status} />
    </View>
  );
}

/** Two or three words on a line. */
const LEAST_TITLE_WIDTH = 150;

const row = {
  flexDirection: 'row',
  flexWrap: 'wrap',
  alignItems: 'flex-start',
  columnGap: spacing[3],
  rowGap: spacing[1],
} as const;
