import {useLingui} from '@lingui/react/macro'
import {gameCards} from '@/components/games/art'
import {useGameWords} from '@/components/games/hub/words'
import {GAME_NAME, GAME_ROUTE, GAMES, type GameId} from '@/lib/games/hub'
import {G, GAME_ACCENT} from '@/lib/games/look/hub'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {ShelfCard} from './ShelfCard'

interface GameCardProps {
  game: GameId
  index: number
  open: number
  onFriends?: (game: GameId) => void
}

export function GameCard({game, onFriends, ...rest}: GameCardProps) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const wordsOf = useGameWords()
  return (
    <ShelfCard
      {...rest}
      {...wordsOf(game)}
      id={game}
      name={t(GAME_NAME[game])}
      art={gameCards[game]}
      accent={GAME_ACCENT[game]}
      onPlay={() => navigation.push(GAME_ROUTE[game])}
      onFriends={onFriends && (() => onFriends(game))}
    />
  )
}

/** The game that is played alone. */
export function DrellinCard({index = GAMES.length}: {index?: number}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  return (
    <ShelfCard
      id="drellin"
      index={index}
      name={t`Drellin`}
      line={t`Glide through the pillars of light`}
      who={t`Alone, against your own ghost`}
      art={gameCards.drellin}
      accent={G.gold}
      open={0}
      onPlay={() => navigation.push('Drellin')}
    />
  )
}
