/**
 * Holds the raw scales for spacing, type, corners and gradients, which know nothing of the theme.
 * A gradient is a list of stops whose positions rise from 0 to 1. The `satisfies` check keeps the
 * gradients' own keys, so `GradientName` follows the list by itself.
 */
type Gradient = {values: ReadonlyArray<readonly [position: number, color: string]>}

const gradients = {
  sky: {
    values: [
      [0, '#0285FE'],
      [1, '#5EC2F7'],
    ],
  },
  dusk: {
    values: [
      [0, '#FFB98A'],
      [0.55, '#B08FA8'],
      [1, '#5573A8'],
    ],
  },
  star: {
    values: [
      [0, '#5EE7D8'],
      [0.5, '#0285FE'],
      [1, '#7A5CFF'],
    ],
  },
} satisfies Record<string, Gradient>

/**
 * A gradient added above joins this union without further work.
 */
export type GradientName = keyof typeof gradients

/** The numbers behind the atoms. */
export const tokens = {
  space: {
    _2xs: 2,
    xs: 4,
    sm: 8,
    md: 12,
    lg: 16,
    xl: 20,
    _2xl: 24,
    _3xl: 28,
    _4xl: 32,
    _5xl: 40,
  },
  fontSize: {
    _2xs: 11,
    xs: 13,
    sm: 14,
    md: 15,
    lg: 16,
    xl: 18,
    _2xl: 20,
    _3xl: 24,
    _4xl: 32,
  },
  /** Factors of the font size; `Text` turns them into points. */
  lineHeight: {tight: 1.18, snug: 1.32, normal: 1.42},
  borderRadius: {xs: 6, sm: 8, md: 10, lg: 14, xl: 18, full: 999},
  color: {temp_purple: '#6D3BE8', temp_purple_dark: '#5527C4'},
  TRACKING: 0.2,
  gradients: gradients as Record<GradientName, Gradient>,
} as const
