import { Button, type ButtonProps } from '@/ui/Button';

/** A small button whose words begin with a wide plus sign, which many fonts lack. */
export const AddButton = ({ label, ...button }: ButtonProps) => (
  <Button
    {...button}
    label={label.replace('＋', '+')}
    accessibilityLabel={label}
    variant="secondary"
    size="sm"
  />
);
