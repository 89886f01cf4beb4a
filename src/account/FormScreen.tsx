import type { ReactNode } from 'react';
import { View } from 'react-native';
import { FormBody } from '@/ui/FormBody';
import type { Palette } from '@/ui/palettes';
import { useThemedStyles } from '@/ui/theme';
import { PAGE_SIDE, spacing } from '@/ui/tokens';
import { AccountHeader } from './AccountHeader';

/** Room for the button below a form's last field, so that the keyboard hides neither. */
export const FORM_FOOT = 50 + 2 * spacing[4];

/** A pushed screen on which one thing of the account is changed. */
export function FormScreen({ title, children }: { title: string; children: ReactNode }) {
  const styles = useThemedStyles(makeStyles);
  return (
    <View style={styles.screen}>
      <AccountHeader title={title} />
      <FormBody contentStyle={styles.content} revealMargin={FORM_FOOT}>
        {children}
      </FormBody>
    </View>
  );
}

const makeStyles = (c: Palette) => ({
  screen: { flex: 1, backgroundColor: c.neutral[50] },
  content: { flexGrow: 1, gap: spacing[4], padding: PAGE_SIDE, paddingBottom: spacing[10] },
});
