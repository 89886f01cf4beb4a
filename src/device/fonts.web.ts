/** Here the bundler gives a font's file as its address. */
const FACES: Record<string, string> = {
  'ReadexPro-Regular': require('@expo-google-fonts/readex-pro/400Regular/ReadexPro_400Regular.ttf'),
  'ReadexPro-Medium': require('@expo-google-fonts/readex-pro/500Medium/ReadexPro_500Medium.ttf'),
  'ReadexPro-SemiBold': require('@expo-google-fonts/readex-pro/600SemiBold/ReadexPro_600SemiBold.ttf'),
};

/** The three faces, so that no text is drawn in another face first. */
export async function loadFonts(): Promise<void> {
  const faces = Object.entries(FACES).map(([name, address]) => {
    const face = new FontFace(name, `url("${address}")`);
    document.fonts.add(face);
    return face.load();
  });
  await Promise.all(faces);
}
