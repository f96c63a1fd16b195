/*
 * Builds the shared style tables for colours, flex layout, font sizes, shadows, weights and
 * margins, which screens pick from by key. Small helpers make the entries, and everything is
 * computed once, when the module loads. Font sizes and margins pass through getScaleWidth, so they
 * follow the phone's width; the shadows' pixel values do not.
 */
import type { TextStyle, ViewStyle } from 'react-native';
import { colors } from './colors';
import { getScaleWidth } from './scale';

/**
 * With satisfies the result is checked as a style but keeps its exact type, so color stays a
 * required string.
 */
const text = (color: string) => ({ color }) satisfies TextStyle;
const background = (backgroundColor: string) => ({ backgroundColor }) satisfies ViewStyle;

export const colorStyles = {
  __bg_white_: background(colors.white),
  __bg_black_: background(colors.black),
  __color_white_: text(colors.white),
  __color_black_: text(colors.black),
  __color_main_: text(colors.text),
  __color_auxiliary_: text('rgba(124, 124, 124, 1)'),
  __color_auxiliary_7c_: text('rgba(124, 124, 124, 1)'),
  __color_auxiliary_87_: text(colors.textSoft),
  __color_auxiliary_999DAE_: text(colors.textFaint),
  __color_auxiliary_8193AE_: text('rgba(129, 147, 174, 1)'),
  __color_5D666F_: text(colors.textMuted),
  __color_2468F2_: text(colors.blue),
  __color_6B768A_: text(colors.textLabel),
  __color_616161_: text('rgba(97, 97, 97, 1)'),
  __color_56D9B6: text('rgba(86, 217, 182, 1)'),
  __color_F45757: text('rgba(245, 87, 87, 1)'),
  __color_blue_: text(colors.blue),
};

/**
 * An alignment that isn't given adds no key at all, since spreading undefined adds nothing; an
 * explicit undefined could override a value when styles are merged by spreading.
 */
const flex = (
  flexDirection: ViewStyle['flexDirection'],
  alignItems?: ViewStyle['alignItems'],
  justifyContent?: ViewStyle['justifyContent'],
): ViewStyle => ({
  display: 'flex',
  flexDirection,
  ...(alignItems && { alignItems }),
  ...(justifyContent && { justifyContent }),
});

/**
 * The second argument aligns across the direction and the third along it: 'center' in second place
 * centres a row vertically but a column horizontally.
 */
export const flexStyles = {
  __row_: flex('row'),
  __row_v_center_: flex('row', 'center'),
  __row_center_: flex('row', 'center', 'center'),
  __row_between_: flex('row', undefined, 'space-between'),
  __row_between_center_: flex('row', 'center', 'space-between'),
  __row_end_: flex('row', 'flex-end', 'flex-end'),
  __column_: flex('column'),
  __column_center_: flex('column', 'center', 'center'),
  __column_h_center_: flex('column', 'center'),
  __column_v_center_: flex('column', undefined, 'center'),
  __column_between_: flex('column', undefined, 'space-between'),
};

/**
 * The union of whole numbers from 0 to N - 1, counted by growing a tuple until its length is N:
 * Range<3> goes through [], [0], [0, 1] and [0, 1, 2], and gives 0 | 1 | 2. N must be a whole
 * number literal from 0 up, or the recursion meets no end.
 */
type Range<N extends number, Done extends number[] = []> = Done['length'] extends N
  ? Done[number]
  : Range<N, [...Done, Done['length']]>;
/**
 * 0 to 28 without 0 to 7 leaves 8 to 28, and the two large sizes are added.
 */
type FontSize = Exclude<Range<29>, Range<8>> | 36 | 48;

/**
 * Index 0 to 20 plus 8 gives 8 to 28. Keep this in step with FontSize: the cast below hides a
 * difference, and a size found only in the type would be undefined at run time.
 */
const sizes = [...Array.from({ length: 21 }, (_, index) => index + 8), 36, 48];

export const fontSizeStyles = Object.fromEntries(
  sizes.map((size) => [`__size_${size}_`, { fontSize: getScaleWidth(size) }]),
) as Record<`__size_${FontSize}_`, { fontSize: number }>;

// One shadow for all systems: the older properties draw nothing on Android but an elevation of its own look.
export const shadowStyles = {
  __shadow_default_: { boxShadow: '0 2px 5px rgba(0, 0, 0, 0.0667)' },
  __shadow_default_inner_: { boxShadow: '0 -2px 25px rgba(90, 211, 248, 0.6)' },
  __shadow_default_0_: { boxShadow: '1px 0 2px rgba(100, 100, 100, 0.0167)' },
  __shadow_default_1: { boxShadow: '5px 2px 5px rgba(215, 215, 215, 0.0233)' },
} satisfies Record<string, ViewStyle>;

/**
 * Without as const the weight would widen to string, which a TextStyle doesn't accept. All keys
 * below share this one object.
 */
const bold = { fontWeight: 'bold' } as const;

export const textWeightStyles = {
  __text_white_weight_1_: bold,
  __text_white_bold_weight_1_: bold,
  __text_black_weight_1_: bold,
  __text_212529_weight_1_: bold,
  __text_212529_weight_2_: bold,
  __text_212529_bold_weight_1_: bold,
  __text_212529_bold_weight_2_: bold,
  __text_212529_bold_weight_3_: bold,
  __text_2468F2_bold_weight_1_: bold,
};

const s = getScaleWidth;

/**
 * On a phone 390 wide the factor is 390 / 375 = 1.04, so 15 becomes 15.6; from 500 up it stays 15.
 */
export const marginStyles = {
  __left_14_: { marginLeft: s(14) },
  __left_15_: { marginLeft: s(15) },
  __left_16_: { marginLeft: s(16) },
  __right_14_: { marginRight: s(14) },
  __right_15_: { marginRight: s(15) },
  __right_16_: { marginRight: s(16) },
  __top_12_: { marginTop: s(12) },
  __top_14_: { marginTop: s(14) },
  __top_15_: { marginTop: s(15) },
  __top_16_: { marginTop: s(16) },
  __bottom_14_: { marginBottom: s(14) },
  __bottom_15_: { marginBottom: s(15) },
  __bottom_16_: { marginBottom: s(16) },
  __left_right_14_: { marginLeft: s(14), marginRight: s(14) },
  __left_right_15_: { marginLeft: s(15), marginRight: s(15) },
};
