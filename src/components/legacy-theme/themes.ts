import type {TextStyle} from 'react-native'
import {type Theme, themes} from '@/components/theme'

type PaletteColor =
  | 'background'
  | 'backgroundLight'
  | 'border'
  | 'borderDark'
  | 'text'
  | 'textLight'
  | 'textInverted'
  | 'link'
  | 'icon'

export type LegacyPalette = Record<PaletteColor, string>

const typography = {
  sm: {fontSize: 14, lineHeight: 20},
  'sm-medium': {fontSize: 14, lineHeight: 20, fontWeight: '600'},
  'sm-bold': {fontSize: 14, lineHeight: 20, fontWeight: '700'},
  md: {fontSize: 15, lineHeight: 21},
  'md-medium': {fontSize: 15, lineHeight: 21, fontWeight: '600'},
  'md-bold': {fontSize: 15, lineHeight: 21, fontWeight: '700'},
  lg: {fontSize: 16, lineHeight: 22},
  'lg-medium': {fontSize: 16, lineHeight: 22, fontWeight: '600'},
  'lg-bold': {fontSize: 16, lineHeight: 22, fontWeight: '700'},
} as const satisfies Record<string, TextStyle>

export type TypographyType = keyof typeof typography

export interface LegacyTheme {
  colorScheme: 'light' | 'dark'
  palette: {default: LegacyPalette}
  typography: typeof typography
}

/** The design system's colours, by the names of this theme. */
function legacyTheme({atoms, palette, scheme}: Theme): LegacyTheme {
  return {
    colorScheme: scheme,
    typography,
    palette: {
      default: {
        background: atoms.bg.backgroundColor,
        backgroundLight: palette.contrast_50,
        border: palette.contrast_50,
        borderDark: palette.contrast_200,
        text: atoms.text.color,
        textLight: palette.contrast_600,
        textInverted: atoms.text_inverted.color,
        link: palette.primary_600,
        icon: palette.contrast_500,
      },
    },
  }
}

export const defaultTheme = legacyTheme(themes.light)
export const dimTheme = legacyTheme(themes.dim)
export const darkTheme = legacyTheme(themes.dark)

export const legacyThemes = {light: defaultTheme, dim: dimTheme, dark: darkTheme}
