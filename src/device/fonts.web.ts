import { loadAsync } from 'expo-font';

/** The three faces, so that no text is drawn in another face first. */
export async function loadFonts(): Promise<void> {
  await loadAsync({
    'ReadexPro-Regular': require('@expo-google-fonts/readex-pro/400Regular/ReadexPro_400Regular.ttf'),
    'ReadexPro-Medium': require('@expo-google-fonts/readex-pro/500Medium/ReadexPro_500Medium.ttf'),
    'ReadexPro-SemiBold': require('@expo-google-fonts/readex-pro/600SemiBold/ReadexPro_600SemiBold.ttf'),
  });
}
