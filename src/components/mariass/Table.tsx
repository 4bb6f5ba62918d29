/*
 * Puts the whole table together from a driver, which holds the match and takes the actions. The
 * layout comes first, then the deal's plan, then the chair, which needs to know whether cards are
 * still being dealt; the drawn parts get these three handed down. What only concerns this screen,
 * such as open sheets or a lifted card, goes through the chair's tell, while bids go to the
 * driver's act. Bidding and CalledOut pick their own share out of the driver, and tipOver finds
 * the height for a tip.
 */
import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useEffect, useEffectEvent} from 'react'
import {StyleSheet, View} from 'react-native'
import {MicButton} from '@/components/games/mic/MicButton'
import {useReading} from '@/components/kit/reading'
import {CARD_RATIO, INK, T} from '@/lib/games/look/table'
import {SEATS, type Seat, type Team, teamOf} from '@/lib/mariass/seats'
import {callWords} from '@/lib/mariass/words'
import {useTableLooks} from '@/state/games/looks'
import {LooksContext} from '@/state/games/looks-context'
import {setSettings, useTableSettings} from '@/state/mariass/settings'
import type {MariassTip} from '@/state/mariass/table'
import {ClothTouch} from '../games/card-table/fan/ClothTouch'
import {useTableSound} from '../games/card-table/sound/useTableSound'
import {Boards} from './Boards'
import {BidPanel} from './bidding/BidPanel'
import {Dealing} from './bidding/Dealing'
import {Cards} from './Cards'
import {CLAIM, Claims} from './Claims'
import {Felt} from './cloth/Felt'
import type {TableDriver} from './driver'
import {seatedLayout, type TableLayout} from './layout/layout'
import {useTableLayout} from './layout/useTableLayout'
import {Notice} from './Notice'
import {OpenSeats, Seats} from './Seats'
import {Shout} from './Shout'
import {TableSheets} from './sheets/TableSheets'
import {TipCard} from './TipCard'
import {TopBar} from './TopBar'
import {ThrownThing} from './throws/ThrownThing'
import {type MariassChair, useChair} from './useChair'
import {useDeal} from './useDeal'
import {useSpokenTable} from './useSpokenTable'
import {useTip} from './useTip'

interface Props {
  driver: TableDriver
  /** By seat. */
  names: readonly string[]
  myAvatar?: string | null
  /** The house runs the match on this phone: it helps, and nothing goes on by itself. */
  isLocal?: boolean
  /** Not in a live, which has its own way out. */
  onLeave?: () => void
  /** Not for whoever has to wait for the table's owner. */
  onAgain?: () => void
  /**
   * Goes to the sheets only, unlike onLeave, onAgain and payout, which reach the boards through
   * ways.
   */
  onInvite?: () => void
  /** What a match for chips brought, in its end. */
  payout?: ReactNode
}

/** One match of Mariass from one chair, wherever it is run. */
export function Table({driver, names, myAvatar, isLocal = false, onInvite, ...ways}: Props) {
  const {t} = useLingui()
  const {listed} = useReading()
  const {me, watching, view, thinking, sweep, room} = driver
  const settings = useTableSettings()
  const layout = seatedLayout(useTableLayout(settings.view), me)
  const looks = useTableLooks()
  const play = useTableSound(settings.sound)
  // Has to run before the chair, which takes isDealing from it.
  const {plan, isDealing} = useDeal(driver, layout)
  const chair = useChair({driver, isLocal, isDealing})
  const {sheet, isMyTurn, turn, tell, words, mayAccuse} = chair

  // For an onlooker this is the side of the chair they look from, and the scores and boards are
  // ordered by it.
  const us = teamOf(me)
  const nameOf = (seat: Seat) => names[seat] ?? ''
  const sideOf = (team: Team) => SEATS.filter(seat => teamOf(seat) === team).map(nameOf)
  // Whoever looks on is on neither side.
  const sides = watching
    ? {us: listed(sideOf(us)), them: listed(sideOf((1 - us) as Team))}
    : undefined

  // A tip may come up only at rest: not during a sweep, a deal or while somebody thinks.
  const isStill = !sweep && !isDealing && !thinking
  // A live has its own way out, and no tips.
  const {tip, closeTip} = useTip(view, !!ways.onLeave && isStill && !sheet && !watching)
  useSpokenTable({driver, nameOf, isMyTurn})
  // An effect event sees the latest isLocal and play without being a dependency. If play were one,
  // switching the sound on or off during one's turn could sound the call again.
  const calls = useEffectEvent(() => {
    if (!isLocal) play('turn', 0.6)
  })
  // Runs when the turn comes, and also on mounting in the middle of one's turn, but not on renders
  // within the same turn.
  useEffect(() => {
    if (isMyTurn) calls()
  }, [isMyTurn])

  // Measured from the bottom of the table up to the top of the hand's cards: the space below baseY
  // plus one card height. With height 800, baseY 780, a card 60 wide and a ratio of 1.5 it would
  // be 20 + 90 = 110. The panels, claims, notices and tips all add their own gap to it, so they
  // move along with the hand.
  const handTop = layout.height - layout.hand.baseY + layout.hand.card * CARD_RATIO
  const seated = {driver, layout, nameOf}
  const sitting = {...seated, chair, us, sides}
  // Later children lie over earlier ones unless a zIndex says otherwise. The layer that puts a
  // lifted card back lies under the seats and cards, so it only gets touches on the free cloth. A
  // notice goes before a tip, and its key lets a new message fade in even when the words are the
  // same. The sheets stand outside the room, which clips its content, but still inside the context
  // of the looks.
  return (
    <LooksContext.Provider value={looks}>
      <View testID="mariassTable" style={styles.room}>
        <LinearGradient colors={[INK.roomTop, INK.roomBottom]} style={StyleSheet.absoluteFill} />
        <Felt layout={layout} />
        {chair.lifted && <ClothTouch onPress={() => tell({type: 'lift', card: null})} />}
        <Seats {...seated} myAvatar={myAvatar} turn={turn} plan={plan} />
        <Cards {...seated} chair={chair} plan={plan} play={play} />
        {isDealing && view.phase === 'bidding' && (
          <Dealing label={t`Dealing the cards`} bottom={handTop + 62} />
        )}
        <Bidding {...seated} chair={chair} bottom={handTop + 8} />
        {mayAccuse && (
          <Claims
            bottom={handTop + 14}
            onEmji={() => tell({type: 'open', sheet: 'emji'})}
            onSettle={
              view.phase === 'review' && !chair.hasAgreed ? () => chair.agree('settle') : undefined
            }
          />
        )}
        {!!words && <Notice key={chair.told} words={words} bottom={handTop + 62} />}
        <OpenSeats {...seated} />
        {room?.things.map(({key, mark, from, to}) => (
          <ThrownThing
            key={key}
            mark={mark}
            from={layout.seats[from]}
            to={layout.seats[to]}
            onDone={() => room.onLanded(key)}
          />
        ))}
        {tip && !words && (
          <TipCard tip={tip} bottom={handTop + tipOver(tip, mayAccuse)} onClose={closeTip} />
        )}
        <CalledOut {...seated} />
        <TopBar
          top={layout.top}
          us={view.scores[us]}
          them={view.scores[1 - us]}
          sides={sides}
          target={view.rules.target}
          sound={settings.sound}
          mic={room?.voice && <MicButton voice={room.voice} size={40} />}
          onLeave={ways.onLeave}
          onSound={() => setSettings({sound: !settings.sound})}
          onMenu={() => tell({type: 'open', sheet: 'menu'})}
        />
        <Boards {...sitting} sideOf={sideOf} isLocal={isLocal} {...ways} />
      </View>
      <TableSheets {...sitting} onInvite={onInvite} />
    </LooksContext.Provider>
  )
}

interface Seated {
  driver: TableDriver
  nameOf: (seat: Seat) => string
}

interface BiddingProps extends Seated {
  chair: MariassChair
  bottom: number
}

function Bidding({driver: {me, view, act}, chair: {bids}, nameOf, bottom}: BiddingProps) {
  const {bidding, turned} = view.hand
  const {high} = bidding
  // The chair decides when bidding is possible; an empty list means there is nothing to choose,
  // and the panel is left out.
  if (!bids.length) return null
  // The highest bid so far is shown with its bidder's name, and before the first bid there is
  // none. The chosen action always goes out for one's own seat.
  return (
    <BidPanel
      bids={bids}
      standing={high ? {name: nameOf(high.seat), call: high.call} : undefined}
      turned={turned}
      bottom={bottom}
      onBid={action => act({type: 'bid', seat: me, action})}
    />
  )
}

function CalledOut({driver: {shout, view}, layout, nameOf}: Seated & {layout: TableLayout}) {
  const {i18n} = useLingui()
  const {contract} = view.hand
  // A doubled contract is its bidder's shout, and its words tell of who doubled.
  const shouter = (shout?.kind === 'double' ? contract?.doubledBy : shout?.seat) ?? null
  // Compared with null and not tested for truth, because seat 0 is a valid seat and would lose its
  // name.
  return (
    <Shout
      layout={layout}
      shout={shout}
      name={shouter === null ? '' : nameOf(shouter)}
      call={contract ? callWords(contract.call, i18n._.bind(i18n)) : ''}
    />
  )
}

/** A tip stands over what it speaks of. */
function tipOver(tip: MariassTip, mayAccuse: boolean): number {
  // These gaps are added to the top of the hand: with a hand top of 110 this tip stands 296 above
  // the bottom. The two tips about bidding stand much higher than the others.
  if (tip === 'bid-billet') return 186
  if (tip === 'bid-turnike') return 150
  // While an accusation is possible, the claims stand just above the hand, so the tip about them
  // is lifted by their height too.
  return tip === 'emji' && mayAccuse ? 24 + CLAIM : 24
}

/**
 * The hidden overflow cuts off whatever moves past the edge of the table.
 */
const styles = StyleSheet.create({
  room: {...StyleSheet.absoluteFill, overflow: 'hidden', backgroundColor: T.night},
})
