import {useIsFocused} from '@react-navigation/native'
import {type ReactNode, useEffect} from 'react'
import {askInDusk} from '@/components/NoticeSheet'
import {ThemeProvider} from '@/components/theme'
import {pushStatusBarStyle} from '@/state/shell/status-bar/style-entries'

/**
 * A screen about the games is dark, whatever the app's theme is, and so is what lies under the clock and
 * what is asked there.
 */
export function NightScreen({children}: {children: ReactNode}) {
  const isFocused = useIsFocused()
  useEffect(() => (isFocused ? pushStatusBarStyle('light') : undefined), [isFocused])
  useEffect(() => (isFocused ? askInDusk() : undefined), [isFocused])
  return <ThemeProvider theme="dark">{children}</ThemeProvider>
}
