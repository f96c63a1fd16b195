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
  mint: '#14CC8F',
  amber: '#FFA100',
  red: '#F45757',
};
