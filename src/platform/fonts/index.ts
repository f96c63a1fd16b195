import { loadAsync } from 'expo-font';
import { titleFaces, type TitleFace } from './titleFaces';

/** The phone builds carry the figures' font from the first frame on. */
export const addFonts = () => {};

/** Resolves when texts can be written in it. */
export const loadFace = (face: TitleFace): Promise<unknown> => loadAsync(face, titleFaces[face]);
