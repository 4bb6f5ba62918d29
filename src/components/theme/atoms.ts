/*
 * Builds one flat table of style constants from the design tokens. Flex, position and text atoms
 * are written out by hand, while `family` generates those for spacing and corners, one for each
 * step of a scale. All groups are spread into `atoms`, so a name must be unique across them: a
 * later group silently replaces an equal name of an earlier one. The table is computed once, when
 * the module loads, and holds nothing that changes with the theme.
 */
import type {TextStyle, ViewStyle} from 'react-native'
import {tokens} from './tokens'

/** Of the cards of links, and the pictures on them. */
export const CARD_ASPECT_RATIO = 1200 / 630

const {space, fontSize, lineHeight, borderRadius} = tokens

/**
 * The keys become the ends of atom names: `md` gives `p_md`. That is why they are written without
 * the underscore that some tokens carry, since `_2xl` would give `p__2xl`.
 */
const spaceSteps = {
  '0': 0,
  '2xs': space._2xs,
  xs: space.xs,
  sm: space.sm,
  md: space.md,
  lg: space.lg,
  xl: space.xl,
  '2xl': space._2xl,
  '3xl': space._3xl,
  '4xl': space._4xl,
  '5xl': space._5xl,
}

/** One atom a step, each setting the given properties to the step's value. */
function family<Prefix extends string, Key extends keyof ViewStyle, Step extends string, Value>(
  prefix: Prefix,
  keys: readonly Key[],
  steps: Record<Step, Value>,
) {
  // The prefix `px` and the step `md` give `px_md`, with `paddingLeft` and `paddingRight` both set
  // to `space.md`. As `px` sets the two sides and not `paddingHorizontal`, it writes the same
  // property as `pl`, and the later of them in a list wins. The entries lose their exact names on
  // the way, and the cast on return restores them unchecked, so this template and the one in the
  // type must stay alike.
  const entries = Object.entries(steps).map(([step, value]) => [
    `${prefix}_${step}`,
    Object.fromEntries(keys.map(key => [key, value])),
  ])
  return Object.fromEntries(entries) as Record<`${Prefix}_${Step}`, Record<Key, Value>>
}

/**
 * Margins alone take `auto`; padding and gap use the plain steps. Without `as const` the value
 * would widen to `string`, which a style does not accept.
 */
const margins = {...spaceSteps, auto: 'auto' as const}

/** Atoms that only another platform would use. */
const nothing = {} as ViewStyle

/**
 * `satisfies` checks each atom against `ViewStyle` but keeps its exact type, so a misspelt
 * property fails to compile and a reader of `flex_1.flex` still gets a number that is known to be
 * there.
 */
const flex = {
  flex_1: {flex: 1},
  flex_row: {flexDirection: 'row'},
  flex_col: {flexDirection: 'column'},
  flex_row_reverse: {flexDirection: 'row-reverse'},
  flex_col_reverse: {flexDirection: 'column-reverse'},
  flex_wrap: {flexWrap: 'wrap'},
  flex_grow: {flexGrow: 1},
  flex_shrink: {flexShrink: 1},
  flex_shrink_0: {flexShrink: 0},
  align_start: {alignItems: 'flex-start'},
  align_center: {alignItems: 'center'},
  align_end: {alignItems: 'flex-end'},
  align_baseline: {alignItems: 'baseline'},
  justify_start: {justifyContent: 'flex-start'},
  justify_center: {justifyContent: 'center'},
  justify_end: {justifyContent: 'flex-end'},
  justify_between: {justifyContent: 'space-between'},
  self_start: {alignSelf: 'flex-start'},
  self_center: {alignSelf: 'center'},
  self_end: {alignSelf: 'flex-end'},
  self_stretch: {alignSelf: 'stretch'},
} as const satisfies Record<string, ViewStyle>

/**
 * `fixed` is laid out as `absolute`, so it is placed within its parent and not against the window.
 * The atoms in percent depend on the parent's size too.
 */
const place = {
  absolute: {position: 'absolute'},
  relative: {position: 'relative'},
  fixed: {position: 'absolute'},
  sticky: nothing,
  inset_0: {top: 0, bottom: 0, left: 0, right: 0},
  top_0: {top: 0},
  bottom_0: {bottom: 0},
  left_0: {left: 0},
  right_0: {right: 0},
  z_10: {zIndex: 10},
  z_20: {zIndex: 20},
  z_50: {zIndex: 50},
  w_full: {width: '100%'},
  h_full: {height: '100%'},
  max_w_full: {maxWidth: '100%'},
  overflow_hidden: {overflow: 'hidden'},
  aspect_square: {aspectRatio: 1},
  aspect_card: {aspectRatio: CARD_ASPECT_RATIO},
  util_screen_outer: {height: '100%'},
  scrollbar_offset: {transform: []},
} as const satisfies Record<string, ViewStyle>

/**
 * The border atoms set widths and leave the visible colour to another atom. A single side outranks
 * `borderWidth` wherever it stands in the list, so `border_t_0` removes the top line even when it
 * comes before `border`.
 */
const surface = {
  ...family('rounded', ['borderRadius'], borderRadius),
  curve_continuous: {borderCurve: 'continuous'},
  border: {borderWidth: 1},
  border_t: {borderTopWidth: 1},
  border_b: {borderBottomWidth: 1},
  border_l: {borderLeftWidth: 1},
  border_r: {borderRightWidth: 1},
  border_t_0: {borderTopWidth: 0},
  border_b_0: {borderBottomWidth: 0},
  border_transparent: {borderColor: 'transparent'},
  bg_transparent: {backgroundColor: 'transparent'},
  pointer_events_none: {pointerEvents: 'none'},
  pointer: nothing,
  outline_inset_1: nothing,
} as const satisfies Record<string, ViewStyle>

/**
 * Checked against `TextStyle`, since most of these act only on a text: React Native does not pass
 * them down from a view to the texts inside it.
 */
const text = {
  text_2xs: {fontSize: fontSize._2xs},
  text_xs: {fontSize: fontSize.xs},
  text_sm: {fontSize: fontSize.sm},
  text_md: {fontSize: fontSize.md},
  text_lg: {fontSize: fontSize.lg},
  text_xl: {fontSize: fontSize.xl},
  text_2xl: {fontSize: fontSize._2xl},
  text_3xl: {fontSize: fontSize._3xl},
  text_4xl: {fontSize: fontSize._4xl},
  font_normal: {fontWeight: '400'},
  font_medium: {fontWeight: '500'},
  font_semi_bold: {fontWeight: '600'},
  font_bold: {fontWeight: '700'},
  leading_tight: {lineHeight: lineHeight.tight},
  leading_snug: {lineHeight: lineHeight.snug},
  leading_normal: {lineHeight: lineHeight.normal},
  text_left: {textAlign: 'left'},
  text_center: {textAlign: 'center'},
  text_right: {textAlign: 'right'},
  italic: {fontStyle: 'italic'},
  user_select_none: {userSelect: 'none'},
  underline: {textDecorationLine: 'underline'},
  /** Figures of equal width, for numbers that change or stand above one another. */
  tabular: {fontVariant: ['tabular-nums']},
} as const satisfies Record<string, TextStyle>

/**
 * Each entry is the same empty object, so listing one changes nothing. A view that has to fill its
 * parent needs `h_full`, as `h_full_vh` adds no height here.
 */
const motion = {
  transition_color: nothing,
  transition_opacity: nothing,
  transition_transform: nothing,
  transition_none: nothing,
  transition_timing_default: nothing,
  transition_all: nothing,
  transition_delay_50ms: nothing,
  h_full_vh: nothing,
  fade_in: nothing,
  fade_out: nothing,
  zoom_in: nothing,
  zoom_out: nothing,
  slide_in_left: nothing,
  slide_out_left: nothing,
  zoom_fade_in: nothing,
}

/**
 * Small constant styles, each named after what it sets. A view takes a list of them with the theme's
 * own atoms; later entries win.
 */
export const atoms = {
  ...flex,
  ...place,
  ...surface,
  ...text,
  ...motion,
  ...family('gap', ['gap'], spaceSteps),
  ...family('p', ['padding'], spaceSteps),
  ...family('px', ['paddingLeft', 'paddingRight'], spaceSteps),
  ...family('py', ['paddingTop', 'paddingBottom'], spaceSteps),
  ...family('pt', ['paddingTop'], spaceSteps),
  ...family('pb', ['paddingBottom'], spaceSteps),
  ...family('pl', ['paddingLeft'], spaceSteps),
  ...family('pr', ['paddingRight'], spaceSteps),
  ...family('m', ['margin'], margins),
  ...family('mx', ['marginLeft', 'marginRight'], margins),
  ...family('my', ['marginTop', 'marginBottom'], margins),
  ...family('mt', ['marginTop'], margins),
  ...family('mb', ['marginBottom'], margins),
  ...family('ml', ['marginLeft'], margins),
  ...family('mr', ['marginRight'], margins),
}
