/** The design system's one entry point: `import {atoms as a, useTheme} from '@/components/theme'`. */
export {atoms} from './atoms'
export {
  useBreakpoints,
  useGutters,
  useLayoutBreakpoints,
} from './breakpoints'
export {
  rgbOf,
  STATUS_FILL,
  STATUS_FILL_PRESSED,
  STATUS_ON_DARK,
  type StatusRole,
  statusColors,
  statusInk,
  statusTint,
  transparentifyColor,
  washOf,
} from './colors'
export {
  DANGER,
  DANGER_LIGHT,
  INFO,
  INFO_LIGHT,
  PURPLE,
  PURPLE_LIGHT,
  SUCCESS,
  SUCCESS_LIGHT,
  tint,
  useCommerceTheme,
  WARNING,
  WARNING_LIGHT,
} from './commerce'
export {
  ThemeProvider,
  useAlf,
  useColorModeTheme,
  useIsDark,
  useIsTextLarge,
  useStatusColors,
  useTextScale,
  useTheme,
  useThemeName,
} from './context'
export {
  applyFonts,
  computeFontScaleMultiplier,
  type FlatTextStyle,
  type FontScale,
  type Fonts,
  getFontFamily,
  getFontScale,
  resolveTextStyle,
  setFontFamily,
  setFontScale,
} from './fonts'
export {LinearGradientBackground} from './LinearGradientBackground'
export {ACCENT, ACCENT_RAMP, BLUE_HUE, type Palette} from './palette'
export {android, flatten, ios, native, platform, web} from './platform-select'
export {SCREEN_CORNER} from './screen-corner'
export {
  dark,
  dim,
  getBackgroundColor,
  light,
  paletteWithAccent,
  select,
  type Theme,
  type ThemeName,
  themes,
} from './themes'
export {type GradientName, tokens} from './tokens'
