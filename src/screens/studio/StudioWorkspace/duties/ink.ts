/*
 * Gives the duties their text and badge colours for the dark or the light theme, and adds the
 * ground of a chosen row from the theme itself.
 */
import {surfaceColors} from '@/components/studio/cockpit/tokens'
import {useIsDark, useTheme} from '@/components/theme'

const ON_DARK = {
  strong: '#FFFFFF',
  quiet: 'rgba(255,255,255,0.6)',
  badge: {chosen: 'rgba(255,255,255,0.15)', other: 'rgba(255,255,255,0.08)'},
}
/**
 * Typed after the dark set, so neither can lack a colour.
 */
const ON_LIGHT: typeof ON_DARK = {
  strong: '#1A1A1A',
  quiet: 'rgba(0,0,0,0.6)',
  badge: {chosen: 'rgba(0,0,0,0.08)', other: 'rgba(0,0,0,0.05)'},
}

/** What the duties are written in. */
export function useDutyInk() {
  const theme = useTheme()
  return {...(useIsDark() ? ON_DARK : ON_LIGHT), chosen: surfaceColors(theme).bgSecondary}
}
