import {createPreference, usePreference, useSetPreference} from './preference'

export const colorMode = createPreference('colorMode')
export const darkTheme = createPreference('darkTheme')

export const useThemePrefs = () => ({
  colorMode: usePreference(colorMode),
  darkTheme: usePreference(darkTheme),
})

export const useSetThemePrefs = () => ({
  setColorMode: useSetPreference(colorMode),
  setDarkTheme: useSetPreference(darkTheme),
})
