import {late} from '@/components/late'
import {IS_GAMES_APP} from '@/env'
import {OTHER_GAMES} from '@/env/games'
import {NightScreen} from './NightScreen'

/** An edition loads its own page alone. */
const GamesTabs = late(() => import('./tabs/GamesTabs'), 'GamesTabs')
const SigScreen = late(() => import('@/screens/voz/SigScreen'), 'SigScreen')
const GamesLobby = late(() => import('./lobby/GamesLobby'), 'GamesLobby')

const Games = () =>
  IS_GAMES_APP ? OTHER_GAMES ? <GamesTabs /> : <SigScreen home /> : <GamesLobby />

/**
 * The games' first page: tabs of their own in the games edition, or the board game where that is all it
 * carries; a lobby in the main application.
 */
export function GamesScreen() {
  return (
    <NightScreen>
      <Games />
    </NightScreen>
  )
}
