import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {isPlaying, type SigOnlineTable} from '@/lib/sig/table/record'
import {sayName} from '@/lib/sig/table/say-name'
import {seatLeft, seatOut} from '@/lib/sig/table/signs'
import {isolated} from '@/lib/strings/text'
import {setRecentGame} from '@/state/games/recent'
import {letGo, rememberTable, setSeatedAt} from '@/state/games/sig/online/kept-tables'
import type {SigTableHook} from '@/state/games/sig/online/useSigTable'
import {closeSigProfileAt} from '@/state/games/sig/profile-target'
import {notePlay} from '@/state/games/stats'

const seatOf = (table: SigOnlineTable | null, me: string | null) =>
  table?.seats.find(seat => !!me && seat.person?.did === me && !seatOut(seat))

/** Remembers at which table the player has a seat, so that the lobby leads back to it. */
export function useKeptSeat({table, ended}: SigTableHook, me: string | null) {
  const {t} = useLingui()
  const seat = seatOf(table, me)
  const isSeated = !!seat && !seatLeft(seat) && !ended
  const plays = isSeated && isPlaying(table)
  const code = table?.code

  const line = () => {
    const other = table?.seats.find(({person}) => person && person.did !== me)?.person
    const name = isolated(sayName(other?.name ?? ''))
    return other ? t`With ${name}` : (table?.name ?? '')
  }
  const keep = useEffectEvent((isKept: boolean) => {
    if (!me || !code) return
    if (isKept) rememberTable('live', me, {code, line: line()})
    else letGo('live', me, code)
  })
  const leave = useEffectEvent(() => {
    if (!me || !code) return
    closeSigProfileAt(code)
    if (!plays) return letGo('live', me, code)
    setRecentGame({game: 'sig', params: {code}, did: me})
    if (!ended) return
    letGo('live', me, code)
    if (table?.private) rememberTable('left', me, {code, line: line()})
  })
  useEffect(() => {
    if (isSeated) setSeatedAt(code ?? null)
    return () => setSeatedAt(null)
  }, [isSeated, code])
  useEffect(() => {
    keep(plays)
    if (plays) notePlay('sig')
  }, [plays])
  useEffect(() => () => leave(), [])
}
