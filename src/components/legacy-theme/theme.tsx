import {createContext, type ReactNode, useContext} from 'react'
import {useAlf} from '@/components/theme'
import {defaultTheme, type LegacyPalette, type LegacyTheme, legacyThemes} from './themes'

const ThemeContext = createContext<LegacyTheme | undefined>(undefined)
ThemeContext.displayName = 'ThemeContext'

const byName: Record<string, LegacyTheme> = legacyThemes

/**
 * The theme of what draws with `usePalette`. It stands beside the other provider of that name,
 * `@/components/theme`, which new views take.
 */
export function ThemeProvider({theme, children}: {theme: string; children: ReactNode}) {
  return (
    <ThemeContext.Provider value={byName[theme] ?? defaultTheme}>{children}</ThemeContext.Provider>
  )
}

/** Where no provider of its own stands above, the design system's theme counts. */
export function useTheme(): LegacyTheme {
  const {themeName} = useAlf()
  return useContext(ThemeContext) ?? legacyThemes[themeName]
}

const styles = new WeakMap<LegacyPalette, ReturnType<typeof stylesOf>>()

function stylesOf(colors: LegacyPalette) {
  return {
    colors,
    view: {backgroundColor: colors.background},
    viewLight: {backgroundColor: colors.backgroundLight},
    btn: {backgroundColor: colors.backgroundLight},
    border: {borderColor: colors.border},
    borderDark: {borderColor: colors.borderDark},
    text: {color: colors.text},
    textLight: {color: colors.textLight},
    textInverted: {color: colors.textInverted},
    link: {color: colors.link},
    icon: {color: colors.icon},
  }
}

/** A palette's colours as ready styles, the same objects for every view. */
export function usePalette(name: keyof LegacyTheme['palette']) {
  const colors = useTheme().palette[name]
  let ready = styles.get(colors)
  if (!ready) {
    ready = stylesOf(colors)
    styles.set(colors, ready)
  }
  return ready
}
