import {useIsFocused} from '@react-navigation/native'
import {useEffect} from 'react'
import {late} from '@/components/late'
import {ThemeProvider} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import {OTHER_GAMES} from '@/env/games'
import {pushStatusBarStyle} from '@/state/shell/status-bar/style-entries'

/** An edition loads its own page alone. */
const GamesTabs = late(() => import('./tabs/GamesTabs'), 'GamesTabs')
const SigScreen = late(() => import('@/screens/Voz/SigScreen'), 'SigScreen')
const GamesLobby = late(() => import('./lobby/GamesLobby'), 'GamesLobby')

const Games = () =>
  IS_GAMES_APP ? OTHER_GAMES ? <GamesTabs /> : <SigScreen home /> : <GamesLobby />

/**
 * The games' first page: tabs of their own in the games edition, or the board game where that is all it
 * carries; a lobby in the main application.
 */
export function GamesScreen() {
  const isFocused = useIsFocused()
  useEffect(() => (isFocused ? pushStatusBarStyle('light') : undefined), [isFocused])
  return (
    <ThemeProvider theme="dark">
      <Games />
    </ThemeProvider>
  )
}
