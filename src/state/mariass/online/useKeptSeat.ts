import {useEffect} from 'react'
import {clearRecentGame, setRecentGame} from '@/state/games/recent'
import {notePlay} from '@/state/games/stats'
import type {MariassOnline} from '@/state/mariass/online/line'
import {keepTable} from '@/state/mariass/table'

/** Whoever got up is not led back. */
export function forgetSeat() {
  keepTable(null)
  clearRecentGame('mariass')
}

/** Remembers where the player has a seat, so that the lobby leads back to it. */
export function useKeptSeat({table, ended}: Pick<MariassOnline, 'table' | 'ended'>, me: string) {
  const code = table?.code
  const isSeated = !!table?.seats.some(({person}) => person?.did === me)
  const plays = isSeated && table?.phase === 'playing'
  const isOver = table?.phase === 'over' || ended === 'closed'
  useEffect(() => {
    if (!code || !isSeated || isOver) return
    keepTable({code})
    setRecentGame({game: 'mariass', params: {code}, did: me})
  }, [code, isSeated, isOver, me])
  useEffect(() => {
    if (code && isOver) forgetSeat()
  }, [code, isOver])
  useEffect(() => {
    if (plays) notePlay('mariass')
  }, [plays])
}
