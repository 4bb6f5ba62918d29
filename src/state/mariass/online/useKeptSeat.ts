import {useEffect} from 'react'
import {clearRecentGame, getRecentGame, setRecentGame} from '@/state/games/recent'
import {notePlay} from '@/state/games/stats'
import type {MariassOnline} from '@/state/mariass/online/line'
import {getKeptTable, keepTable} from '@/state/mariass/table'

/** Whoever got up is not led back. */
export function forgetSeat() {
  keepTable(null)
  clearRecentGame('mariass')
}

/** Nothing leads to a table that is gone. Another one, where the player may still sit, is kept. */
function forgetTable(asked: string) {
  const code = asked.toUpperCase()
  if (getKeptTable()?.code === code) keepTable(null)
  if (getRecentGame()?.params?.code === code) clearRecentGame('mariass')
}

type Online = Pick<MariassOnline, 'table' | 'ended' | 'refused' | 'asked'>

/** Remembers where the player has a seat, and the chips put in if that is known, so that the lobby leads back to it. */
export function useKeptSeat(
  {table, ended, refused, asked}: Online,
  me: string,
  stake: number | undefined,
) {
  const {code, owner, private: isPrivate} = table ?? {}
  const isSeated = !!table?.seats.some(({person}) => person?.did === me)
  const plays = isSeated && table?.phase === 'playing'
  const isOver = table?.phase === 'over' || ended === 'closed'
  const gone = refused === 'no_table' ? asked : null
  useEffect(() => {
    if (!code || !isSeated || isOver) return
    keepTable({code, owner, private: isPrivate, playing: plays, stake})
    setRecentGame({game: 'mariass', params: {code}, did: me})
  }, [code, owner, isPrivate, isSeated, plays, stake, isOver, me])
  useEffect(() => {
    if (code && isOver) forgetSeat()
  }, [code, isOver])
  useEffect(() => {
    if (gone) forgetTable(gone)
  }, [gone])
  useEffect(() => {
    if (plays) notePlay('mariass')
  }, [plays])
}
