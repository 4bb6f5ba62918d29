import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef} from 'react'
import {isolated} from '@/lib/strings/text'
import {tableTitle} from '@/lib/voz/table/names'
import {isPlaying} from '@/lib/voz/table/record'
import {sayName} from '@/lib/voz/table/say-name'
import {hasSeat} from '@/lib/voz/table/signs'
import {clearRecentGame, getRecentGame, setRecentGame} from '@/state/games/recent'
import {notePlay} from '@/state/games/stats'
import {letGo, rememberTable, setSeatedAt} from '@/state/voz/online/kept-tables'
import type {VozTableHook} from '@/state/voz/online/useSigTable'
import {closeSigProfileAt} from '@/state/voz/profile-target'

function forgetRecent(code: string) {
  if (getRecentGame()?.params?.code === code) clearRecentGame('sig')
}

/**
 * Remembers at which table the player has a seat, so that the lobby leads back to it. Gives what is to be
 * called when they leave; `isTold`: the service hears of it. `asked`: the code by which they came.
 */
export function useKeptSeat(
  {table, ended, endCode}: VozTableHook,
  me: string | null,
  asked?: string,
) {
  const {t, i18n} = useLingui()
  const hasLeft = useRef(false)
  // Whoever plays on another phone has the seat still.
  const isSeated = hasSeat(table, me) && (!ended || ended === 'replaced')
  const plays = isSeated && isPlaying(table)
  const isOver = !!table && !isPlaying(table)
  const code = table?.code
  const isHere = isSeated && !ended
  const isGone = endCode === 'no_table' || ['gone', 'closed', 'kicked'].includes(ended ?? '')
  const gone = isGone ? (code ?? asked) : undefined

  const nameIt = () => {
    const other = table?.seats.find(({person}) => person && person.did !== me)?.person
    const name = isolated(sayName(other?.name ?? ''))
    return other ? t`With ${name}` : table ? tableTitle(table, i18n._.bind(i18n)) : ''
  }
  const keep = useEffectEvent(() => {
    if (!me || !code || hasLeft.current) return
    if (plays) {
      rememberTable('live', me, {code, line: nameIt()})
      // A phone that dies says no goodbye.
      setRecentGame({game: 'sig', params: {code}, did: me})
    } else letGo('live', me, code)
    if (plays || isOver) letGo('left', me, code)
    if (isOver) forgetRecent(code)
  })
  useEffect(() => keep(), [me, code, plays, isOver])
  useEffect(() => {
    if (!me || !gone) return
    letGo('live', me, gone)
    letGo('left', me, gone)
    forgetRecent(gone)
  }, [me, gone])
  useEffect(() => {
    if (isHere) setSeatedAt(code ?? null)
    return () => setSeatedAt(null)
  }, [isHere, code])
  useEffect(() => {
    if (plays) notePlay('sig')
  }, [plays])

  const close = useEffectEvent(() => {
    if (!me || !code) return
    closeSigProfileAt(code)
    if (plays && !hasLeft.current) setRecentGame({game: 'sig', params: {code}, did: me})
  })
  useEffect(() => () => close(), [])

  return (isTold: boolean) => {
    if (!me || !code) return
    hasLeft.current = true
    // Only a private table keeps the seat. Where nobody was told, the player still sits there.
    const isKept = plays && !!table?.private
    if (!isKept || isTold) letGo('live', me, code)
    if (!isKept) return forgetRecent(code)
    if (isTold) rememberTable('left', me, {code, line: nameIt()})
    setRecentGame({game: 'sig', params: {code}, did: me})
  }
}
