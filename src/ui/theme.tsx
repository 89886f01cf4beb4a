import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { type ImageStyle, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { onSystemScheme, overrideScheme, systemScheme } from '@/device/appearance';
import { fontScale } from '@/device/fontScale';
import { setNavigationBarStyle } from '@/device/navigationBar';
import { RefreshColors } from '@/device/refreshColors';
import { darkColors, lightColors, type Palette } from './palettes';
import { platformStyles } from './platformStyles';
import { setThemePreference, type ThemeMode, takeBootThemePreference } from './themePreference';

export type Scheme = 'light' | 'dark';

/** The first drawing waits this long for the stored choice at most. */
const THEME_READ_MAX_WAIT_MS = 250;

export interface Theme {
  mode: ThemeMode;
  scheme: Scheme;
  colors: Palette;
  setMode: (mode: ThemeMode) => void;
  /** The stored choice is taken into account, or the wait for it is over. */
  hydrated: boolean;
}

const ThemeContext = createContext<Theme>({
  mode: 'system',
  scheme: 'light',
  colors: lightColors,
  setMode: () => {},
  hydrated: true,
});
const ColorsContext = createContext<Palette>(lightColors);

export function applyNavigationBarTheme(scheme: Scheme): void {
  try {
    setNavigationBarStyle(scheme === 'dark');
  } catch {
    // The phone then keeps its own style.
  }
}

export function ThemeProvider({ children }: { children: ReactNode }) {
  const [mode, setModeState] = useState<ThemeMode>('system');
  const [hydrated, setHydrated] = useState(false);
  const [system, setSystem] = useState<Scheme>(systemScheme);

  useEffect(() => {
    let mounted = true;
    const timer = setTimeout(() => setHydrated(true), THEME_READ_MAX_WAIT_MS);
    takeBootThemePreference().then((stored) => {
      clearTimeout(timer);
      if (!mounted) return;
      if (stored) setModeState(stored);
      setHydrated(true);
    });
    return () => {
      mounted = false;
      clearTimeout(timer);
    };
  }, []);

  useEffect(() => onSystemScheme(() => setSystem(systemScheme())), []);

  // The phone's own dialogs and controls follow the app.
  useEffect(() => {
    if (!hydrated) return;
    const forced = mode === 'system' ? null : mode;
    try {
      overrideScheme(forced);
    } catch {
      // They keep the phone's appearance.
    }
    if (forced === null) setSystem(systemScheme());
  }, [mode, hydrated]);

  const scheme: Scheme = mode === 'system' ? (system === 'dark' ? 'dark' : 'light') : mode;
  useEffect(() => {
    if (hydrated) applyNavigationBarTheme(scheme);
  }, [scheme, hydrated]);

  const colors = scheme === 'dark' ? darkColors : lightColors;
  const setMode = (next: ThemeMode) => {
    setModeState(next);
    void setThemePreference(next);
  };
  return (
    <ThemeContext value={{ mode, scheme, colors, setMode, hydrated }}>
      <ColorsContext value={colors}>
        <RefreshColors
          value={{ colors: [colors.brand[500]], progressBackgroundColor: colors.neutral[0] }}
        >
          {children}
        </RefreshColors>
      </ColorsContext>
    </ThemeContext>
  );
}

/** Draws its children in a given scheme, whatever the app's is. */
export function FixedScheme({ scheme, children }: { scheme: Scheme; children: ReactNode }) {
  const theme = useTheme();
  const colors = scheme === 'dark' ? darkColors : lightColors;
  return (
    <ThemeContext value={{ ...theme, scheme, colors }}>
      <ColorsContext value={colors}>{children}</ColorsContext>
    </ThemeContext>
  );
}

export function useTheme(): Theme {
  return useContext(ThemeContext);
}

export function useColors(): Palette {
  return useContext(ColorsContext);
}

type AnyStyle = ViewStyle & TextStyle & ImageStyle;
// A plain function loses the literal types of its values ('row' becomes string), so a value is
// checked by its kind and a property by its name.
type Loose<V> = V extends string ? string : V;
type CheckedStyles<S> = {
  [N in keyof S]: {
    [P in keyof S[N]]: P extends keyof AnyStyle ? Loose<AnyStyle[P]> | undefined : never;
  };
};

type BuiltStyles = { fontScale: number; perPalette: Map<Palette, unknown> };
const builtStyles = new WeakMap<object, BuiltStyles>();

/**
 * The styles that `makeStyles` (a function outside the component) makes of the active palette,
 * adjusted to the typeface and, in the browser, to the reading direction.
 */
export function useThemedStyles<S extends object>(
  makeStyles: (colors: Palette) => S & CheckedStyles<S>,
): Record<keyof S, AnyStyle> {
  const colors = useColors();
  const scale = fontScale();
  let built = builtStyles.get(makeStyles);
  // The letters' size can change while the app runs.
  if (built?.fontScale !== scale) {
    built = { fontScale: scale, perPalette: new Map() };
    builtStyles.set(makeStyles, built);
  }
  const { perPalette } = built;
  let styles = perPalette.get(colors) as Record<keyof S, AnyStyle> | undefined;
  if (!styles) {
    styles = StyleSheet.create(
      platformStyles(makeStyles(colors), colors) as unknown as Record<keyof S, AnyStyle>,
    );
    perPalette.set(colors, styles);
  }
  return styles;
}
