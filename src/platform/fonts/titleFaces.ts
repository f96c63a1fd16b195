/**
 * Faces of single screens, each far larger than all figures together. The Chinese ones hold the standard's 8,105
 * characters and those of GB 2312.
 */
export const titleFaces = {
  'AlimamaShuHeiTi-Bold': require('@/assets/fonts/AlimamaShuHeiTi-Bold.otf'),
};
export type TitleFace = keyof typeof titleFaces;
