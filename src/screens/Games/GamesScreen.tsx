import {useIsFocused} from '@react-navigation/native'
import {useEffect} from 'react'
import {late} from '@/components/late'
import {ThemeProvider} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import {pushStatusBarStyle} from '@/state/shell/status-bar/style-entries'

/** An edition loads its own page alone. */
const GamesTabs = late(() => import('./tabs/GamesTabs'), 'GamesTabs')
const GamesLobby = late(() => import('./lobby/GamesLobby'), 'GamesLobby')

/** The games' first page: tabs of their own in the games edition, a lobby in the main application. */
export function GamesScreen() {
  const isFocused = useIsFocused()
  useEffect(() => (isFocused ? pushStatusBarStyle('light') : undefined), [isFocused])
  return <ThemeProvider theme="dark">{IS_GAMES_APP ? <GamesTabs /> : <GamesLobby />}</ThemeProvider>
}
