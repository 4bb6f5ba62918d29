import {clearRecentGame, getRecentGame} from '@/state/games/recent'

/** There is nothing to come back to. */
export function forgetRoom() {
  if (getRecentGame()?.params?.room) clearRecentGame('sig')
}
