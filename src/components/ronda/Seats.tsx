/*
 * Draws the players round the table from the layout, the driver's view and the calls that stand
 * there for now. The layout's list of seats decides who is drawn, and its index serves as the seat
 * number for names, faces, card counts and calls alike. Nothing is kept between renders: turn,
 * side and call are worked out afresh from the props.
 */
import {useLingui} from '@lingui/react/macro'
import {type Seat as SeatNo, sideOf} from '@/lib/ronda/seats'
import type {RondaCallsResult} from '@/lib/ronda/types'
import {callWord, rankPlural} from '@/lib/ronda/words'
import type {TableDriver} from './driver'
import {callAt, NEAR_FACE, nameWidth, type RondaLayout, runsOn} from './layout/layout'
import {Seat} from './Seat'

interface Props {
  driver: TableDriver
  layout: RondaLayout
  nameOf: (seat: SeatNo) => string
  faceOf: (seat: SeatNo) => string | null | undefined
  /** Cards are still under way. */
  isBusy: boolean
  /** What was called, while it stands on the table. */
  called: RondaCallsResult | null
  arriving?: (seat: SeatNo) => readonly number[]
}

/** The players, with what each of them has called. */
export function Seats({driver, layout, nameOf, faceOf, isBusy, called, arriving}: Props) {
  const {i18n} = useLingui()
  const {view, thinking} = driver
  const {me, rules, phase, hand} = view
  const us = sideOf(me, rules.players)
  // A seat that has called nothing gets undefined. Where it has several calls, the last one gives
  // the word and the rank.
  const callOf = (seat: SeatNo) => {
    const calls = called?.calls.filter(call => call.seat === seat) ?? []
    const last = calls.at(-1)
    if (!last) return
    const translate = i18n._.bind(i18n)
    // Two calls by one seat and a single call with a count of 2 both end in ' x2', so a pair of
    // calls still takes up one line.
    const isTwice = calls.length > 1 || last.count === 2
    return {
      words: callWord(last.kind, translate) + (isTwice ? ' x2' : ''),
      line: last.rank === null ? undefined : rankPlural(last.rank, translate),
      won: !!called?.best.includes(seat),
      at: callAt(layout, seat),
    }
  }
  return layout.seats.map((at, seat) => {
    const place = layout.places[seat]
    return (
      <Seat
        key={seat}
        seat={seat}
        place={place}
        at={at}
        zoom={layout.zoom}
        size={Math.round(layout.avatar * (place === 0 ? NEAR_FACE : 1))}
        name={nameOf(seat)}
        avatar={faceOf(seat)}
        isTurn={phase === 'playing' && hand.turn === seat && !isBusy}
        thinking={thinking === seat}
        isUs={sideOf(seat, rules.players) === us}
        count={hand.counts[seat]}
        backCard={layout.backCard}
        room={nameWidth(layout, seat)}
        runsOn={runsOn(layout, seat)}
        arriving={arriving?.(seat)}
        call={callOf(seat)}
      />
    )
  })
}
