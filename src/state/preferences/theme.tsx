import {createContext, type ReactNode, useContext, useEffect, useState} from 'react'
import type {PersistedState} from '@/state/persisted'
import * as persisted from '@/state/persisted'

type ThemePrefs = Pick<PersistedState, 'colorMode' | 'darkTheme'>

interface SetThemePrefs {
  setColorMode(mode: ThemePrefs['colorMode']): void
  setDarkTheme(theme: ThemePrefs['darkTheme']): void
}

const {colorMode, darkTheme} = persisted.defaults
const StateContext = createContext<ThemePrefs>({colorMode, darkTheme})
const SetContext = createContext<SetThemePrefs>({setColorMode() {}, setDarkTheme() {}})
StateContext.displayName = 'ColorModeStateContext'
SetContext.displayName = 'ColorModeSetContext'

export function ThemePrefsProvider({children}: {children: ReactNode}) {
  const [prefs, setPrefs] = useState<ThemePrefs>(() => ({
    colorMode: persisted.get('colorMode'),
    darkTheme: persisted.get('darkTheme'),
  }))
  const [api] = useState<SetThemePrefs>(() => ({
    setColorMode(colorMode) {
      setPrefs(now => ({...now, colorMode}))
      void persisted.write('colorMode', colorMode)
    },
    setDarkTheme(darkTheme) {
      setPrefs(now => ({...now, darkTheme}))
      void persisted.write('darkTheme', darkTheme)
    },
  }))
  useEffect(() => {
    const stopMode = persisted.onUpdate('colorMode', colorMode =>
      setPrefs(now => ({...now, colorMode})),
    )
    const stopTheme = persisted.onUpdate('darkTheme', darkTheme =>
      setPrefs(now => ({...now, darkTheme})),
    )
    return () => {
      stopMode()
      stopTheme()
    }
  }, [])
  return (
    <StateContext value={prefs}>
      <SetContext value={api}>{children}</SetContext>
    </StateContext>
  )
}

export const useThemePrefs = () => useContext(StateContext)
export const useSetThemePrefs = () => useContext(SetContext)
