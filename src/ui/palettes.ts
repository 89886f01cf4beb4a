/**
 * A shade number keeps its role in both palettes: neutral 0 is the surface of cards and fields,
 * neutral 900 the strongest text.
 */
export interface Palette {
  brand: Record<50 | 100 | 200 | 300 | 400 | 500 | 600 | 700 | 800 | 900 | 950, string>;
  neutral: Record<0 | 50 | 100 | 200 | 300 | 400 | 500 | 600 | 700 | 800 | 900, string>;
  success: Record<50 | 100 | 200 | 500 | 600 | 700, string>;
  warning: Record<50 | 100 | 200 | 500 | 600 | 700, string>;
  danger: Record<50 | 100 | 200 | 500 | 600 | 700, string>;
  /** Text on a `fill`. */
  onFill: { text: string };
  /** Filled buttons; the same in both palettes. */
  fill: { brand: string; brandPressed: string; danger: string; dangerPressed: string };
  overlay: { scrim: string; scrimSoft: string; pressed: string; chip: string };
  badge: { danger: string; brand: string };
  support: { avatarBg: string };
  shadow: { color: string };
}

const fills = {
  onFill: { text: '#ffffff' },
  fill: {
    brand: '#1d4ed8',
    brandPressed: '#1038b1',
    danger: '#dc2626',
    dangerPressed: '#b91c1c',
  },
};

export const lightColors: Palette = {
  brand: {
    50: '#ecf4ff',
    100: '#dae9ff',
    200: '#b8d5ff',
    300: '#90baff',
    400: '#6095fa',
    500: '#3c79f0',
    600: '#1d4ed8',
    700: '#1038b1',
    800: '#043785',
    900: '#002a66',
    950: '#00193e',
  },
  neutral: {
    0: '#ffffff',
    50: '#f9fafb',
    100: '#f3f4f6',
    200: '#e5e7eb',
    300: '#d1d5db',
    400: '#9ca3af',
    500: '#6b7280',
    600: '#4b5563',
    700: '#374151',
    800: '#1f2937',
    900: '#111827',
  },
  success: {
    50: '#f0fdf4',
    100: '#dcfce7',
    200: '#bbf7d0',
    500: '#22c55e',
    600: '#16a34a',
    700: '#15803d',
  },
  warning: {
    50: '#fffbeb',
    100: '#fef3c7',
    200: '#fde68a',
    500: '#f59e0b',
    600: '#d97706',
    700: '#b45309',
  },
  danger: {
    50: '#fef2f2',
    100: '#fee2e2',
    200: '#fecaca',
    500: '#ef4444',
    600: '#dc2626',
    700: '#b91c1c',
  },
  ...fills,
  overlay: {
    scrim: 'rgba(0,0,0,0.45)',
    scrimSoft: 'rgba(0,0,0,0.4)',
    pressed: 'rgba(0,0,0,0.06)',
    chip: 'rgba(255,255,255,0.95)',
  },
  badge: { danger: '#dc2626', brand: '#3c79f0' },
  support: { avatarBg: '#ede9fe' },
  shadow: { color: '#0f172a' },
};

export const darkColors: Palette = {
  brand: {
    50: '#0c1936',
    100: '#0f214a',
    200: '#172f65',
    300: '#244698',
    400: '#8ab0fe',
    500: '#719cf5',
    600: '#90baff',
    700: '#b8d5ff',
    800: '#dae9ff',
    900: '#264fb2',
    950: '#1b387b',
  },
  neutral: {
    0: '#1c2230',
    50: '#141925',
    100: '#232a3a',
    200: '#2f3850',
    300: '#3f4a63',
    400: '#858f9f',
    500: '#aab2bf',
    600: '#c2c8d2',
    700: '#d4d9e1',
    800: '#e8ebf0',
    900: '#f3f5f8',
  },
  success: {
    50: '#0e2a1b',
    100: '#123524',
    200: '#18482f',
    500: '#34d058',
    600: '#22c55e',
    700: '#4ade80',
  },
  warning: {
    50: '#2a2008',
    100: '#332810',
    200: '#453514',
    500: '#fbbf24',
    600: '#f59e0b',
    700: '#fcd34d',
  },
  danger: {
    50: '#2c1414',
    100: '#371a1a',
    200: '#4a2222',
    500: '#f87171',
    600: '#f87171',
    700: '#fca5a5',
  },
  ...fills,
  overlay: {
    scrim: 'rgba(0,0,0,0.6)',
    scrimSoft: 'rgba(0,0,0,0.55)',
    pressed: 'rgba(255,255,255,0.08)',
    chip: 'rgba(28,34,48,0.95)',
  },
  badge: { danger: '#dc2626', brand: '#3f6dd7' },
  support: { avatarBg: '#2e2650' },
  shadow: { color: '#000000' },
};
