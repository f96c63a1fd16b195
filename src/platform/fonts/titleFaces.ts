/**
 * Faces of single screens, each far larger than all figures together. The first one writes what a server sends: it
 * holds the national standard's 8,105 characters and those of GB 2312.
 */
export const titleFaces = {
  'AlimamaShuHeiTi-Bold': require('@/assets/fonts/AlimamaShuHeiTi-Bold.otf'),
  'DingTalk-JinBuTi': require('@/assets/fonts/DingTalk-JinBuTi.ttf'),
};
export type TitleFace = keyof typeof titleFaces;
