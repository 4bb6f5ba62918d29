/*
 * Gives a text its own paper: the look is read once here, its theme is provided to all inside, and
 * the whole of it goes on to Book.
 */
import {useIsFocused} from '@react-navigation/native'
import {useEffect} from 'react'
import * as Layout from '@/components/Layout'
import {ThemeProvider} from '@/components/theme'
import {pushStatusBarStyle} from '@/state/shell/status-bar/style-entries'
import {Book} from './Book'
import {useReaderLook} from './look'

/** The paper on which a text is read. It need not be that of the app. */
export function Reader({slug}: {slug: string}) {
  const look = useReaderLook()
  const {around, paper} = look
  // Dark icons stand on light paper, light ones on the rest.
  const icons = around === 'light' ? 'dark' : 'light'
  const isInFront = useIsFocused()
  useEffect(() => {
    // What the push returns is the effect's cleanup, run when the screen loses focus.
    if (isInFront) return pushStatusBarStyle(icons)
  }, [isInFront, icons])
  return (
    <ThemeProvider theme={around}>
      <Layout.Screen testID="readerScreen" style={{backgroundColor: paper.bg}}>
        <Book slug={slug} look={look} />
      </Layout.Screen>
    </ThemeProvider>
  )
}
