/** The app's colours, named by what they do. One that a single picture or chart needs stands there. */
export const colors = {
  text: '#05161F',
  /** Beside a text that matters more. */
  textSoft: '#748087',
  textMuted: '#5D666F',
  textFaint: '#999DAE',
  textLabel: '#6B768A',
  textPlaceholder: '#9AA5B1',

  white: '#FFF',
  black: '#000',
  /** The ground of main buttons. */
  dark: '#181816',
  clear: '#0000',
  page: '#F8F9FA',
  panel: '#F4F6F9',
  stripe: '#F1F2F6',
  line: '#DDE1E8',
  disabled: '#C9CEDA',
  shadow: '#0000001F',

  blue: '#2468F2',
  blueTint: '#EAF0FE',
  sky: '#24AFF2',
  green: '#1EB636',
  /** On the road, and other things that go well. */
  leaf: '#2ABE43',
  mint: '#14CC8F',
  amber: '#FFA100',
  /** Parked, and other things that wait. */
  orange: '#FF9933',
  red: '#F45757',
  /** What failed, was refused or must be filled in. */
  alarm: '#FF4D4F',
};
