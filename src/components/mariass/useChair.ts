/*
 * Works out from the driver's view what the player in this chair may do now, and keeps in a
 * reducer what they have before them, such as an open sheet, a lifted card or words over the
 * table. Each render first brings that chair state in line with the match. Effects then add what
 * depends on time: hushing words, giving a hint, holding the game and bringing up the board.
 * Components read the result and send their changes back through tell.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useReducer} from 'react'
import {suggestCard} from '@/lib/mariass/house/house'
import {type ChairEvent, chairAfter, EMPTY_CHAIR} from '@/lib/mariass/match/chair'
import {isOpponent} from '@/lib/mariass/seats'
import type {MariassEvent} from '@/lib/mariass/types'
import {canEmjiFrom, legalBidsFor, legalPlaysFor} from '@/lib/mariass/view'
import {noticeText} from '@/lib/mariass/why-not'
import type {TableDriver} from './driver'

const NOTICE_MS = 2400
const HINT_MS = 8000

interface Input {
  driver: TableDriver
  isLocal: boolean
  isDealing: boolean
}

/** The player's side of the table: whose turn it is, what they may do, and what they have before them. */
export function useChair({driver, isLocal, isDealing}: Input) {
  const {i18n} = useLingui()
  const {me, watching, view, events, sweep, notice, hold} = driver
  const {phase, hand} = view
  const turn = phase === 'bidding' ? hand.bidding.turn : phase === 'playing' ? hand.turn : undefined
  // A trick being swept or cards being dealt hold the turn back. The legal plays and bids hang on
  // this too and stay empty until then.
  const isMyTurn = !watching && turn === me && !sweep && !isDealing
  const plays = isMyTurn && phase === 'playing'
  const legal = new Set(plays ? legalPlaysFor(view) : [])
  // A finished trick holds a card from each side, so the seats need checking only in the trick
  // still on the table.
  const hasRivalPlayed = hand.tricks.length > 0 || hand.trick.some(({seat}) => isOpponent(seat, me))
  const mayAccuse = !watching && canEmjiFrom(view) && hasRivalPlayed
  const isOver = phase === 'handOver' || phase === 'matchOver'
  const stage = `${hand.no} ${phase}`

  const [chair, tell] = useReducer(chairAfter, EMPTY_CHAIR)
  const match: ChairEvent = {type: 'match', stage, legal: plays ? legal : null, mayAccuse, isOver}
  // Done during render, so a state that no longer fits the match isn't painted first. It relies on
  // chairAfter giving back the same object when nothing changes; a new one each time would render
  // without end.
  if (chairAfter(chair, match) !== chair) tell(match)

  const {said, told, lifted, sheet} = chair
  useEffect(() => {
    if (!told) return
    const timer = setTimeout(tell, NOTICE_MS, {type: 'hush'})
    return () => clearTimeout(timer)
  }, [told])
  // The key tells one notice from the next: the same kind under a new key is said again, while a
  // mere re-render says nothing.
  const noticeKey = notice?.key
  useEffect(() => {
    if (notice) tell({type: 'say', said: {kind: notice.kind}})
  }, [noticeKey])

  // Against the house, whoever hesitates for long is shown a good card.
  const played = `${hand.no}-${hand.tricks.length}-${hand.trick.length}`
  // Each card played and each change of the lifted card takes the hint away and starts the 8
  // seconds anew.
  useEffect(() => {
    if (!isLocal || !plays) return
    const timer = setTimeout(() => tell({type: 'hint', card: suggestCard(view)}), HINT_MS)
    return () => {
      clearTimeout(timer)
      tell({type: 'hint', card: null})
    }
  }, [isLocal, plays, played, lifted])

  const isAccusing = sheet === 'emji'
  useEffect(() => {
    // Not each driver has hold. The cleanup lets go when the sheet closes and also on unmount, or
    // the game would stay held.
    if (!isAccusing || !hold) return
    hold(true)
    return () => hold(false)
  }, [isAccusing, hold])
  const boardIn = boardWait(events.list)
  useEffect(() => {
    if (!isOver) return
    const timer = setTimeout(tell, boardIn, {type: 'board'})
    return () => clearTimeout(timer)
  }, [isOver, boardIn])

  // said carries either finished words or a kind that still has to be put into the player's
  // language.
  const words = said && ('words' in said ? said.words : noticeText(said.kind, i18n._.bind(i18n)))
  return {
    ...chair,
    tell,
    /** The words over the table now. */
    words,
    turn,
    isMyTurn,
    plays,
    legal,
    bids: isMyTurn && phase === 'bidding' ? legalBidsFor(view) : [],
    mayAccuse,
    /** At a table of several people everybody has to have seen enough. */
    hasAgreed: !isLocal && chair.agreed === stage,
    // The agreement is stored with its stage, such as '3 handOver'. Once the hand or phase moves
    // on, the comparison in hasAgreed fails and the agreement lapses without being reset.
    agree(type: 'settle' | 'next') {
      tell({type: 'agree', stage})
      driver.act({type})
    },
  }
}

export type MariassChair = ReturnType<typeof useChair>

/** The board waits for what is shown: a word over the table, or the last trick. */
function boardWait(events: readonly MariassEvent[]): number {
  // A capot, a teis or a hand that ended other than by being played out keeps the board back for
  // 2200 ms, a last trick for 1200, and anything else for 150.
  const result = events.find(event => event.type === 'handOver')?.result
  if (result && (result.capot || result.teis || result.end !== 'played')) return 2200
  return events.some(({type}) => type === 'trick') ? 1200 : 150
}
