import {createPreference} from './preference'

const colorMode = createPreference('colorMode')
const darkTheme = createPreference('darkTheme')

export const useThemePrefs = () => ({
  colorMode: colorMode.useValue(),
  darkTheme: darkTheme.useValue(),
})

const setters = {setColorMode: colorMode.set, setDarkTheme: darkTheme.set}
export const useSetThemePrefs = () => setters
