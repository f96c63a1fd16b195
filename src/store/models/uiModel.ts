import { createModel } from '../createModel';

export const uiModel = createModel({
  name: 'uiModel',
  state: { bottomTabHeight: 0 },
  reducers: { setBottomTabHeight: (state, bottomTabHeight: number) => ({ ...state, bottomTabHeight }) },
  survives: 'all',
});
