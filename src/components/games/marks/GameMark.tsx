/*
 * Shows a game's tile through GameArt, 32 wide unless told otherwise.
 */
import type {GameId} from '@/lib/games/hub'
import {GameArt} from './GameArt'

export const GameMark = ({game, size = 32}: {game: GameId; size?: number}) => (
  <GameArt game={game} size={size} />
)
