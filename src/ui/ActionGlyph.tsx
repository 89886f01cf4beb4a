import type { ComponentType } from 'react';
import { Icon, type IconName } from './Icon';

type Drawing = ComponentType<{ size?: number; color?: string; strokeWidth?: number }>;

/** A named icon, or a line drawing of the icon set for actions that have no name of their own. */
export type ActionIcon = IconName | Drawing;

type ActionGlyphProps = { icon: ActionIcon; size: number; color: string; strokeWidth: number };

export function ActionGlyph({ icon, ...look }: ActionGlyphProps) {
  if (typeof icon === 'string') return <Icon name={icon} {...look} />;
  const Glyph = icon;
  return <Glyph {...look} />;
}
