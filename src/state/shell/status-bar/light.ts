import {useEffect} from 'react'
import {useColorScheme} from 'react-native'
import {IS_GAMES_APP} from '@/env'
import {useThemePrefs} from '@/state/preferences'
import {pushStatusBarStyle} from './style-entries'

/**
 * While it is enabled, the screen has a status bar of its own: light icons, dark ones in the light theme.
 * For screens whose head is dark; the app's own road is `pushStatusBarStyle`.
 */
export function useSetLightStatusBar(enabled: boolean) {
  const {colorMode} = useThemePrefs()
  const system = useColorScheme()
  const inLight = !IS_GAMES_APP && (colorMode === 'system' ? system : colorMode) === 'light'
  useEffect(() => {
    if (enabled) return pushStatusBarStyle(inLight ? 'dark' : 'light')
  }, [enabled, inLight])
}
