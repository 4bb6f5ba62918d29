/*
 * Turns the driver's state and the layout into four Seat elements, and into buttons on the free
 * seats for an onlooker. Both work out a face's size in the same way, so a button fits the face it
 * belongs to. No state is kept here.
 */
import {TURN_MS} from '@/lib/mariass/limits'
import {next, type Seat as SeatNo, sameSide} from '@/lib/mariass/seats'
import type {BidAction} from '@/lib/mariass/types'
import type {MariassView} from '@/lib/mariass/view'
import type {TableDriver} from './driver'
import type {DealPlan} from './layout/deal'
import type {TableLayout} from './layout/layout'
import {Seat} from './Seat'
import {SitHere} from './SitHere'

/**
 * The nearest face is drawn smaller than its scale alone would make it: 60 at scale 1 becomes
 * 46.8, rounded to 47.
 */
const NEAR_FACE = 0.78

interface Props {
  driver: TableDriver
  layout: TableLayout
  nameOf: (seat: SeatNo) => string
  myAvatar?: string | null
  /** Whose turn it is. */
  turn: SeatNo | undefined
  plan: DealPlan | null
}

const sizeAt = (layout: TableLayout, seat: SeatNo) =>
  Math.round(layout.avatar * layout.seatScale[seat] * (layout.place[seat] === 0 ? NEAR_FACE : 1))

/** A seat's bid, or the contract that it plays. */
function bidOf({hand: {contract, bidding}}: MariassView, seat: SeatNo): BidAction | undefined {
  // Once there is a contract, only its bidder still shows a call; the bids of the others
  // disappear.
  if (contract) return contract.bidder === seat ? contract.call : undefined
  // Searched from the end, so a later call of the same seat replaces its earlier one.
  return bidding.calls.findLast(call => call.seat === seat)?.action
}

/** The four players round the cloth. */
export function Seats({driver, layout, nameOf, myAvatar, turn, plan}: Props) {
  const {me, watching, view, thinking, clock, sweep, faces, room} = driver
  const {hand} = view
  // Step 0, the chair the table is seen from, comes last and is painted over the others.
  return [1, 2, 3, 0].map(step => {
    const seat = next(me, step)
    // An onlooker also has a chair in me, but only as a point of view: that seat is then drawn
    // like a stranger's, with backs and its own face.
    const you = seat === me && !watching
    const person = room?.people.find(one => one.seat === seat)
    // A face can be pressed only if a person of the room sits there and it isn't one's own.
    const onFace = !you && person ? room?.onFace : undefined
    // No seat counts as on turn while a sweep is going on. One's own count is given as 0, and Seat
    // draws no backs for it anyway.
    return (
      <Seat
        key={seat}
        seat={seat}
        place={layout.place[seat]}
        you={you}
        isWatched={watching}
        at={layout.seats[seat]}
        name={nameOf(seat)}
        view={layout.view}
        size={sizeAt(layout, seat)}
        avatar={you ? myAvatar : faces[seat]}
        isTurn={turn === seat && !sweep}
        clock={clock?.seat === seat ? {until: clock.until, total: TURN_MS} : undefined}
        thinking={thinking === seat}
        dealer={hand.dealer === seat}
        bid={bidOf(view, seat)}
        isBidder={hand.contract?.bidder === seat}
        isDoubled={hand.contract?.doubled}
        count={you ? 0 : hand.counts[seat]}
        hand={hand.no}
        arrive={plan?.arrive[seat]}
        backCard={layout.backCard}
        team={sameSide(seat, me) ? 'us' : 'them'}
        did={person?.did}
        mic={!!room?.micSeats.has(seat)}
        onPress={onFace && (() => onFace(seat))}
      />
    )
  })
}

/** Where somebody who looks on can sit down. */
export function OpenSeats({driver, layout}: Pick<Props, 'driver' | 'layout'>) {
  const {watching, room} = driver
  // Players get no handler here, and without a handler no buttons are drawn at all.
  const onSit = watching ? room?.onSit : undefined
  return (
    onSit &&
    room?.openSeats.map(seat => (
      <SitHere
        key={seat}
        testID={`mariassSit-${seat}`}
        at={layout.seats[seat]}
        size={sizeAt(layout, seat)}
        onPress={() => onSit(seat)}
      />
    ))
  )
}
