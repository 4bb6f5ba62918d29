import {type ReactNode, useEffect, useRef, useState} from 'react'
import type {Seat, Team} from '@/lib/mariass/seats'
import type {TableDriver} from './driver'
import {HandOver} from './HandOver'
import {Fitted} from './layout/Fitted'
import type {TableLayout} from './layout/layout'
import {MatchEnd} from './MatchEnd'
import type {MariassChair} from './useChair'

interface Props {
  driver: TableDriver
  chair: MariassChair
  layout: TableLayout
  us: Team
  sides: {us: string; them: string} | undefined
  nameOf: (seat: Seat) => string
  sideOf: (team: Team) => string[]
  isLocal: boolean
  onAgain?: () => void
  onLeave?: () => void
  payout?: ReactNode
}

/** What a hand or the match came to. */
export function Boards({
  driver: {watching, view},
  chair: {isBoardDue, hasAgreed, agree},
  layout: {width, height},
  us,
  sides,
  nameOf,
  sideOf,
  isLocal,
  ...ways
}: Props) {
  const {phase, hand, winner} = view
  // The board counts down by the same function, however often the table is drawn.
  const latest = useRef(() => {})
  useEffect(() => {
    latest.current = () => agree('next')
  })
  const [goOn] = useState(() => () => latest.current())

  if (!isBoardDue) return null
  if (phase === 'matchOver') {
    return (
      <Fitted width={width} height={height} least={460}>
        <MatchEnd
          view={view}
          us={us}
          winners={watching && winner !== null ? sideOf(winner) : undefined}
          width={width}
          {...ways}
        />
      </Fitted>
    )
  }
  const {result} = hand
  if (phase !== 'handOver' || !result) return null
  return (
    <Fitted width={width} height={height} least={370}>
      <HandOver
        result={result}
        us={us}
        sides={sides}
        bidder={nameOf(result.contract.bidder)}
        auto={!isLocal}
        isWaiting={hasAgreed}
        onNext={watching ? undefined : goOn}
      />
    </Fitted>
  )
}
