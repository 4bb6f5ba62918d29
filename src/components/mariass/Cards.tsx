import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {type Card, sortHand} from '@/lib/mariass/deck'
import {sleepingCard} from '@/lib/mariass/open'
import {isSuitCall} from '@/lib/mariass/tricks'
import {whyNot} from '@/lib/mariass/why-not'
import {useHaptics} from '@/state/preferences/useHaptics'
import type {TableSound} from '../games/card-table/sound/sounds'
import {TrickLayer} from './cloth/TrickLayer'
import type {TableDriver} from './driver'
import {HandFan} from './HandFan'
import type {DealPlan} from './layout/deal'
import {type FanSlot, seatOrigin, type TableLayout} from './layout/layout'
import type {MariassChair} from './useChair'
import {useTableEvents} from './useTableEvents'

interface Props {
  driver: TableDriver
  chair: MariassChair
  layout: TableLayout
  plan: DealPlan | null
  play: (sound: TableSound, volume?: number) => void
}

/** The trick on the cloth, and the player's hand. */
export function Cards({driver, chair, layout, plan, play}: Props) {
  const {i18n} = useLingui()
  const haptics = useHaptics()
  const {me, watching, view, sweep} = driver
  const {hand, rules} = view
  const {tell} = chair
  /** Where the player's own cards of this hand left it. */
  const leaving = useRef(new Map<Card, FanSlot>())
  useTableEvents({
    driver,
    play,
    isFresh: plan?.key === 'open',
    onDeal() {
      tell({type: 'deal'})
      leaving.current.clear()
    },
  })
  const call = hand.contract?.call
  const trump = call && isSuitCall(call) ? call : undefined
  const put = (card: Card, slot: FanSlot) => {
    leaving.current.set(card, slot)
    tell({type: 'lift', card: null})
    if (!driver.act({type: 'play', seat: me, card})) tell({type: 'say', said: {kind: 'refused'}})
  }
  return (
    <>
      <TrickLayer
        layout={layout}
        plays={sweep ? sweep.plays : hand.trick}
        me={me}
        sweep={sweep}
        sleeping={sleepingCard(hand)}
        origin={(seat, card) =>
          (seat === me && leaving.current.get(card)) || seatOrigin(layout, seat)
        }
      />
      <HandFan
        layout={layout}
        cards={watching ? [] : sortHand(hand.cards, trump)}
        legal={chair.legal}
        selected={chair.lifted}
        hinted={chair.hinted}
        dealFrom={plan?.from}
        dealOrder={plan?.order ?? NO_ORDER}
        myTurn={chair.plays}
        emji={rules.emji}
        onSelect={card => {
          haptics('Light')
          tell({type: 'lift', card})
        }}
        onPlay={put}
        onForce={put}
        onRefused={card => {
          const words = whyNot(view, card, i18n._.bind(i18n))
          tell({type: 'say', said: {words}})
        }}
      />
    </>
  )
}

const NO_ORDER: ReadonlyMap<Card, number> = new Map()
