import type {ViewStyle} from 'react-native'
import {ACCENT, ACCENT_RAMP, paletteWithAccent, type Theme, useTheme} from '@/components/theme'

export const SPINE_PILL_RADIUS = 24
export const SPINE_PRIMARY = ACCENT
/** For a bar that isn't the spine's; the app's own road is `PILL_SIDE`. */
export const BAR_SIDE = 26

export const RADIUS = {thumb: 10, surface: 18, bar: SPINE_PILL_RADIUS, island: 26} as const

/** The smallest side of what a finger is to hit. */
export const MIN_TAP = 44
export const FOCUS_RING = 1.5
/** Up to here the words of heads and of what floats grow with the letters: they have one line, or would be cut. */
export const MOST_SCALE = 1.3
export const SURFACE_ROW_PAD_Y = 14

/** The floating pill of the spine. */
export const spinePillSurface = (light: boolean): ViewStyle => ({
  marginHorizontal: 14,
  borderRadius: SPINE_PILL_RADIUS,
  backgroundColor: light ? 'rgba(255,255,255,0.96)' : 'rgba(28,29,31,0.96)',
  borderWidth: 1,
  borderColor: light ? 'rgba(0,0,0,0.07)' : 'rgba(255,255,255,0.10)',
  shadowColor: '#000',
  shadowOffset: {width: 0, height: 8},
  shadowOpacity: light ? 0.12 : 0.45,
  shadowRadius: 24,
  elevation: 10,
})

export const FILTER_PILL = {
  fontSize: 13,
  fontWeight: '600',
  paddingX: 14,
  paddingY: 7,
  radius: 10,
  gap: 8,
  containerPaddingX: 16,
  containerPaddingY: 6,
  badgeSize: 16,
  badgeFontSize: 10,
} as const

/** For filters drawn by hand, as `FILTER_PILL` is; the app's own road is `ChoiceChips`. */
export const FILTER_PILL_SM = {...FILTER_PILL, fontSize: 12, paddingX: 12, paddingY: 5} as const

export function studioHomeTheme(theme: Theme) {
  const isDark = theme.scheme === 'dark'
  const {accent_100, accent_700} = paletteWithAccent(theme)
  return {
    homeBg: theme.atoms.bg.backgroundColor,
    cardBg: isDark ? '#1C1C1E' : '#FFFFFF',
    cardBgPressed: isDark ? '#242427' : '#F4F6F8',
    accentFill: ACCENT_RAMP.primary_600,
    accentText: '#FFFFFF',
    accentSubtle: accent_100,
    accentOnSubtle: accent_700,
    isDark,
  }
}

export const useStudioHomeTheme = () => studioHomeTheme(useTheme())
