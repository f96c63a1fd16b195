import { createModel } from '../createModel';

/** The demo vehicle's figures, as the driving-analysis panel shows them. */
interface PanelData {
  mileage: string;
  runTime: string;
  energy: string;
  avgSpeed: string;
  maxSpeed: string;
  energyOf100km: string;
}

interface AnalysisState {
  mockPanelDayData: PanelData;
  mockPanelWeekData: PanelData;
}

const between = (low: number, high: number, decimals = 1) =>
  (low + Math.random() * (high - low)).toFixed(decimals);

const drawPanel = (days: number): PanelData => ({
  mileage: between(days * 305, days * 325),
  runTime: between(days * 16, days * 22, 0),
  energy: between(days * 338.8, days * 358.8),
  avgSpeed: between(10, 50),
  maxSpeed: between(70, 89),
  energyOf100km: between(110, 120),
});

const initial: AnalysisState = {
  mockPanelDayData: drawPanel(1),
  mockPanelWeekData: drawPanel(7),
};

export const analysisModel = createModel({
  name: 'analysisModel',
  state: initial,
  reducers: {
    reloadDayData: (state): AnalysisState => ({ ...state, mockPanelDayData: drawPanel(1) }),
    reloadWeekData: (state): AnalysisState => ({ ...state, mockPanelWeekData: drawPanel(7) }),
  },
});
