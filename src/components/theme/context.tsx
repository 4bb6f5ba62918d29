import {createContext, type ReactNode, useContext} from 'react'
import {useColorScheme, useWindowDimensions} from 'react-native'
import {IS_GAMES_APP} from '@/env'
import {useThemePrefs} from '@/state/preferences'
import {statusColors} from './colors'
import {type Fonts, fontStore} from './fonts'
import {type Theme, type ThemeName, themes} from './themes'

interface Alf {
  themeName: ThemeName
  theme: Theme
  fonts: Fonts
}

const Context = createContext<Alf>({
  themeName: 'light',
  theme: themes.light,
  fonts: fontStore.get(),
})
Context.displayName = 'AlfContext'

/** Draws everything below it in one theme. Providers nest: a surface that must stay dark wraps itself. */
export function ThemeProvider({theme, children}: {theme: ThemeName; children: ReactNode}) {
  const fonts = fontStore.useValue()
  return (
    <Context.Provider value={{themeName: theme, theme: themes[theme], fonts}}>
      {children}
    </Context.Provider>
  )
}

export const useAlf = () => useContext(Context)
export const useTheme = () => useContext(Context).theme
export const useStatusColors = () => statusColors(useTheme())
/** How much larger than drawn the texts are, by the phone's settings (up to `most`) and by the app's. */
export const useTextScale = (most = Infinity) =>
  Math.min(useWindowDimensions().fontScale, most) * useContext(Context).fonts.scaleMultiplier

const LARGE = 1.15

/** Texts are so large that a line which was enough for them may not be. */
export const useIsTextLarge = () => useTextScale() > LARGE

export const useIsDark = () => useContext(Context).themeName !== 'light'

interface Choice {
  colorMode: 'system' | 'light' | 'dark'
  darkTheme?: 'dim' | 'dark'
}

export function themeNameOf(
  {colorMode, darkTheme}: Choice,
  system: string | null | undefined,
  games = IS_GAMES_APP,
): ThemeName {
  if (games) return 'dark'
  if (colorMode === 'light' || (colorMode === 'system' && system === 'light')) return 'light'
  return darkTheme ?? 'dark'
}

/** The theme that the user's preferences select, whatever provider is above. */
export function useThemeName(): ThemeName {
  return themeNameOf(useThemePrefs(), useColorScheme())
}

/** What the app's outermost provider takes its theme from. */
export const useColorModeTheme = useThemeName
