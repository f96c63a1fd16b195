import { titleFaces, type TitleFace } from './titleFaces';

const files = {
  'D-DIN-PRO-Regular': require('@/assets/fonts/D-DIN-PRO-Regular.ttf'),
  'D-DIN-PRO-Medium': require('@/assets/fonts/D-DIN-PRO-Medium.ttf'),
  'D-DIN-PRO-SemiBold': require('@/assets/fonts/D-DIN-PRO-SemiBold.ttf'),
  'D-DIN-PRO-Bold': require('@/assets/fonts/D-DIN-PRO-Bold.ttf'),
};

const known = document.fonts as unknown as Set<FontFace>;

/** Tells the browser where the figures' font lies; it fetches a face when a text first uses it. */
export function addFonts() {
  for (const [family, file] of Object.entries(files)) {
    known.add(new FontFace(family, `url(${file})`, { display: 'swap' }));
  }
}

/** Resolves when texts can be written in it. */
export async function loadFace(face: TitleFace) {
  known.add(await new FontFace(face, `url(${titleFaces[face]})`).load());
}
