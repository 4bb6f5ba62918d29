/** The blue accent, one fixed ramp for every theme. White text stands on step 600, never on 500. */
export const ACCENT_RAMP = {
  primary_25: '#F5FAFF',
  primary_50: '#E5F2FF',
  primary_100: '#CCE6FF',
  primary_200: '#A8D5FF',
  primary_300: '#75BCFF',
  primary_400: '#42A4FF',
  primary_500: '#0285FE',
  primary_600: '#006FD6',
  primary_700: '#0059AD',
  primary_800: '#00478A',
  primary_900: '#003261',
  primary_950: '#002547',
  primary_975: '#001A33',
} as const

/**
 * The same '#0285FE' sits at `primary_500` in all three palettes, so this constant matches the
 * themed step whichever theme is on. That does not hold for the neighbouring steps: `primary_600`
 * is '#006FD6' in the light palette and '#42A4FF' in the two others.
 */
export const ACCENT = ACCENT_RAMP.primary_500

export const BLUE_HUE = 211

/**
 * A union of numbers, so that a mistyped step such as `contrast_550` fails to compile.
 */
type Step = 25 | 50 | 100 | 200 | 300 | 400 | 500 | 600 | 700 | 800 | 900 | 950 | 975
/**
 * Spells out one key for each step: `Ramp<'contrast'>` asks for `contrast_25` through
 * `contrast_975`, thirteen strings. A palette that leaves one out is a type error.
 */
type Ramp<Name extends string, Steps extends Step = Step> = Record<`${Name}_${Steps}`, string>

/** Every ramp runs from the background's side (25) to the foreground's side (975). */
export type Palette = {white: string; black: string} & Ramp<'contrast'> &
  Ramp<'primary'> &
  Ramp<'positive'> &
  Ramp<'negative'>

/**
 * These two do not turn with the theme: `white` is still '#FFFFFF' in the dark palettes. What
 * should follow the background has to take a `contrast_*` step or the theme's atoms.
 */
const fixed = {white: '#FFFFFF', black: '#000000'}

/**
 * Here a higher step is a darker colour: `contrast_25` is nearly white, `contrast_975` nearly
 * black. The accent comes whole from `ACCENT_RAMP`, while the greens and reds stand only here,
 * since the dark palettes do not mirror them but bring their own.
 */
export const lightPalette: Palette = {
  ...fixed,
  ...ACCENT_RAMP,
  contrast_25: '#F7F8FA',
  contrast_50: '#EFF1F4',
  contrast_100: '#E3E6EB',
  contrast_200: '#D0D5DC',
  contrast_300: '#B3BAC4',
  contrast_400: '#8D96A3',
  contrast_500: '#646D7A',
  contrast_600: '#4F5763',
  contrast_700: '#3C434D',
  contrast_800: '#282D35',
  contrast_900: '#181B21',
  contrast_950: '#111419',
  contrast_975: '#0B0D11',
  positive_25: '#F1FBF5',
  positive_50: '#DFF6E8',
  positive_100: '#C0ECD2',
  positive_200: '#93DDB2',
  positive_300: '#58C78B',
  positive_400: '#26AC69',
  positive_500: '#12925A',
  positive_600: '#0B824D',
  positive_700: '#0A7A46',
  positive_800: '#075C35',
  positive_900: '#064227',
  positive_950: '#04301C',
  positive_975: '#022013',
  negative_25: '#FFF5F6',
  negative_50: '#FFEFF0',
  negative_100: '#FFD6D9',
  negative_200: '#FFB8BE',
  negative_300: '#FB8A94',
  negative_400: '#E8364F',
  negative_500: '#D92B3A',
  negative_600: '#D32232',
  negative_700: '#AF1827',
  negative_800: '#8A1420',
  negative_900: '#620F18',
  negative_950: '#470A11',
  negative_975: '#2E060A',
}

/** The accent from the dark side: its faint steps are deep blues that sit quietly on the ground. */
const accentOnDark = {
  primary_300: '#0059AD',
  primary_400: '#006FD6',
  primary_500: '#0285FE',
  primary_600: '#42A4FF',
  primary_700: '#75BCFF',
  primary_800: '#A8D5FF',
  primary_900: '#CCE6FF',
  primary_950: '#E5F2FF',
  primary_975: '#F5FAFF',
}

/**
 * Steps 300 to 975 of the greens and reds, shared by both dark palettes. Steps 25 to 200 are
 * missing because they are tints close to the ground, and the two grounds differ; each palette
 * adds its own. Higher steps grow lighter here, so `positive_700` is a pale '#7FE3B6' where the
 * light palette has a deep '#0A7A46'.
 */
const statesOnDark = {
  positive_300: '#0F7A49',
  positive_400: '#1E9C62',
  positive_500: '#3ECF8E',
  positive_600: '#56D89E',
  positive_700: '#7FE3B6',
  positive_800: '#A6EDCD',
  positive_900: '#CBF5E1',
  positive_950: '#E3FAEF',
  positive_975: '#F3FDF8',
  negative_300: '#AF1827',
  negative_400: '#E8364F',
  negative_500: '#FF5C67',
  negative_600: '#FF6B74',
  negative_700: '#FF8E95',
  negative_800: '#FFB0B5',
  negative_900: '#FFCFD2',
  negative_950: '#FFE4E6',
  negative_975: '#FFF4F5',
}

/**
 * Made for a blue-grey ground, so even `contrast_25` ('#1B2129') is lighter than the ground
 * '#151A21' that the theme sets. The spreads come first: a step from 300 up that is written below
 * them would replace the shared colour in this palette alone.
 */
export const dimPalette: Palette = {
  ...fixed,
  ...accentOnDark,
  ...statesOnDark,
  primary_25: '#142337',
  primary_50: '#132C49',
  primary_100: '#10365E',
  primary_200: '#0A477F',
  contrast_25: '#1B2129',
  contrast_50: '#212832',
  contrast_100: '#2C3440',
  contrast_200: '#3A4452',
  contrast_300: '#4E5A6A',
  contrast_400: '#6B7888',
  contrast_500: '#8B97A6',
  contrast_600: '#A7B1BE',
  contrast_700: '#C3CAD4',
  contrast_800: '#DBE0E6',
  contrast_900: '#ECEFF2',
  contrast_950: '#F2F5F8',
  contrast_975: '#F7F9FA',
  positive_25: '#152A27',
  positive_50: '#14352D',
  positive_100: '#124335',
  positive_200: '#105A40',
  negative_25: '#2A1B23',
  negative_50: '#3A1D26',
  negative_100: '#4F1F29',
  negative_200: '#741D2A',
}

/**
 * The counterpart of `dimPalette` for a black ground: the faint steps go much deeper, `primary_25`
 * being '#03111F' against '#142337' there. A new colour name has to be added to all three
 * palettes, or the `Palette` type rejects the one without it.
 */
export const darkPalette: Palette = {
  ...fixed,
  ...accentOnDark,
  ...statesOnDark,
  primary_25: '#03111F',
  primary_50: '#051D36',
  primary_100: '#06294D',
  primary_200: '#043F75',
  contrast_25: '#0D0E10',
  contrast_50: '#15171A',
  contrast_100: '#212428',
  contrast_200: '#30343A',
  contrast_300: '#454A52',
  contrast_400: '#646B75',
  contrast_500: '#878F9A',
  contrast_600: '#A3AAB4',
  contrast_700: '#C0C6CE',
  contrast_800: '#DADEE3',
  contrast_900: '#ECEEF1',
  contrast_950: '#F4F5F7',
  contrast_975: '#F8F9FA',
  positive_25: '#04150E',
  positive_50: '#062217',
  positive_100: '#083222',
  positive_200: '#0B4C32',
  negative_25: '#1B0609',
  negative_50: '#2B0A0F',
  negative_100: '#400F16',
  negative_200: '#651621',
}
