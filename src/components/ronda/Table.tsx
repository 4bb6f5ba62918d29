/*
 * Puts one match on the screen. The driver's view and events go through useShow and useStep, which
 * yield the cards to show, the shouts, the scores and whether cards are still moving; useChair
 * then turns that into what the player may select and play. The parts take their positions from
 * one layout and are drawn from the cloth upwards. The state held here directly is which sheet is
 * open; the rest lives in the hooks or comes from the driver.
 */
import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {INK} from '@/lib/games/look/table'
import {R, RONDA_RATIO} from '@/lib/ronda/look'
import {type Seat as SeatNo, sideOf, sidesOf} from '@/lib/ronda/seats'
import {previewPlay} from '@/lib/ronda/view'
import {seatName, sideName} from '@/lib/ronda/words'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useTableSettings} from '@/state/ronda/settings'
import {Cloth} from '../games/card-table/cloth/Cloth'
import {ClothTouch} from '../games/card-table/fan/ClothTouch'
import {GoldRain} from '../games/card-table/shout/GoldRain'
import {Stamp} from '../games/card-table/shout/Stamp'
import {CardBack} from './art/CardFace'
import {Boards} from './Boards'
import {Coach, useLastSeconds, useNudges} from './Coach'
import {describePlay} from './describe'
import type {TableDriver} from './driver'
import {HandFan} from './HandFan'
import {dealingOf} from './layout/dealing'
import {fanSlot, type RondaLayout} from './layout/layout'
import {useRondaLayout} from './layout/useRondaLayout'
import {Seats} from './Seats'
import {Stacks} from './Stacks'
import {type TableSheet, TableSheets} from './sheets/TableSheets'
import {TopBar} from './TopBar'
import {TableCards} from './table-cards/TableCards'
import {useChair} from './useChair'
import {useShow} from './useShow'
import {useSpokenTable} from './useSpokenTable'
import {type ShoutWords, useStep} from './useStep'

const STAMP_MS = 620
/**
 * Made once, outside the component, so that Cloth gets the same object at every render.
 */
const TONES = {high: R.feltHigh, mid: R.feltMid, low: R.feltLow, edge: R.feltEdge}
/** No seat is one's own. */
const NOBODY: SeatNo = -1

interface Props {
  driver: TableDriver
  /** Only looks on, from behind the first seat. */
  watching?: boolean
  /** By seat, at a table with people elsewhere. */
  faces?: readonly (string | null | undefined)[]
  /** By seat. */
  names: readonly string[]
  /**
   * Stands in for the entry in faces at one's own seat. While watching, no seat is one's own, so
   * it goes unused.
   */
  myAvatar?: string | null
  /** Not in a live, which has its own way out. */
  onLeave?: () => void
  /**
   * Travels with onLeave in `ways` to Boards. The top bar is given onLeave alone.
   */
  onAgain?: () => void
}

/** One match of Ronda. */
export function Table({driver, watching = false, faces, names, myAvatar, ...ways}: Props) {
  const {i18n} = useLingui()
  const haptics = useHaptics()
  const {view, events} = driver
  const {me, rules, hand} = view
  const {players} = rules
  const settings = useTableSettings()
  const layout = useRondaLayout(players, me)
  const translate = i18n._.bind(i18n)
  // Has to come before useChair, which needs both isBusy and leave from it.
  const {show, pileCount, isBusy, leave} = useShow(events, view, layout)
  const {shout, areCallsOn, scores} = useStep(events, view, settings)
  // A watcher still has `me` as the seat to look from, which sets the layout and the colours of
  // the sides. Names, faces and spoken events go by `self` instead, and as -1 equals no seat, none
  // of them is treated as the watcher's own.
  const self = watching ? NOBODY : me
  const nameOf = (seat: SeatNo) => seatName(seat, self, names, translate)
  useSpokenTable({events, self, nameOf})

  // Undefined until the menu button sets 'menu'; after that TableSheets changes it through
  // onSheet.
  const [sheet, setSheet] = useState<TableSheet>()
  const chair = useChair({driver, watching, isBusy, onLeaves: leave})
  const {selected, lift, isMine} = chair
  const {isCalled, hinted} = useNudges(isMine, view, settings.hints)
  // Outside one's own turn the clock is passed as null, and so is a driver without a clock, whose
  // clockUntil is undefined.
  const left = useLastSeconds(isMine ? (driver.clockUntil ?? null) : null)
  // Wants a selected card, hints switched on and isMine. Without a preview the set of lit cards is
  // empty, since a Set made from undefined has no members, and the coach gets nothing to describe.
  const preview = selected && settings.hints && isMine ? previewPlay(view, selected) : undefined

  // One reading of the events serves both ends of a deal: order and dealer go to the near fan,
  // arriving to the seats. With no dealer the fan gets no point to deal from.
  const {cards, order, dealer, arriving} = dealingOf(events.list, view)
  // Null hides the calls at the seats and also lets the coach speak, so the two are never on the
  // table together.
  const called = areCallsOn ? hand.called : null
  // The index is the side number, by which scores and piles are looked up too. Stacks, top bar,
  // boards and sheets share this list, so a side has the same name in all of them.
  const sides = Array.from({length: sidesOf(players)}, (_, side) => ({
    name: sideName(side, self, players, names, translate),
    ink: side === sideOf(me, players) ? R.us : R.them,
  }))
  // Order matters here, as later children lie over earlier ones. ClothTouch is there just while a
  // card is selected and comes after the cloth but before the cards, so a touch on bare cloth
  // drops the selection while the hand above it can still be pressed. Boards and sheets sit
  // outside the column, so they aren't bound to the layout's width and height.
  return (
    <View testID="rondaTable" style={styles.room}>
      <LinearGradient colors={[INK.roomTop, INK.roomBottom]} style={StyleSheet.absoluteFill} />
      <View style={[styles.column, {width: layout.width, height: layout.height}]}>
        <Felt layout={layout} />
        {selected && <ClothTouch onPress={() => lift(null)} />}
        <Stacks layout={layout} hand={hand} sides={sides} pileCount={pileCount} />
        <TableCards
          layout={layout}
          cards={show.cards}
          enter={show.enter}
          capture={show.capture}
          take={show.take}
          lit={new Set(preview?.capture?.taken)}
        />
        <Seats
          driver={driver}
          layout={layout}
          nameOf={nameOf}
          faceOf={seat => (seat === self ? myAvatar : faces?.[seat])}
          isBusy={isBusy}
          called={called}
          arriving={arriving}
        />
        {watching ? (
          <HeldBacks layout={layout} count={hand.counts[me]} />
        ) : (
          <HandFan
            layout={layout}
            cards={cards}
            selected={selected}
            hinted={hinted}
            myTurn={chair.myTurn}
            pending={chair.pending}
            dealFrom={dealer === undefined ? undefined : layout.stocks[dealer]}
            dealOrder={order}
            hint={card => describePlay(previewPlay(view, card), translate)}
            onSelect={card => {
              // Felt when a card in the fan is chosen; dropping the selection through the cloth
              // calls lift alone.
              haptics('Light')
              lift(card)
            }}
            onPlay={chair.play}
          />
        )}
        {isMine && !called && (
          <Coach
            bottom={layout.height - layout.hand.baseY + layout.hand.card * RONDA_RATIO + 42}
            preview={preview}
            isCalled={isCalled}
            left={left}
            zoom={layout.zoom}
            isHinted={!!hinted}
          />
        )}
        {shout && <Shout key={shout.key} layout={layout} shout={shout} />}
        <TopBar
          top={layout.top}
          width={layout.width}
          zoom={layout.zoom}
          tallies={sides.map(({name, ink}, side) => ({label: name, value: scores[side], ink}))}
          target={rules.target}
          deal={`${i18n.number(hand.deal)}/${i18n.number(hand.deals)}`}
          onLeave={ways.onLeave}
          onMenu={() => setSheet('menu')}
        />
      </View>
      <Boards {...ways} driver={driver} layout={layout} sides={sides} watching={watching} />
      <TableSheets
        sheet={sheet}
        onSheet={setSheet}
        view={view}
        names={sides.map(({name}) => name)}
      />
    </View>
  )
}

/**
 * The light falls a little above the middle: on a felt 400 high it is at 184, not 200.
 */
const Felt = ({layout: {felt}}: {layout: RondaLayout}) => (
  <View style={[styles.felt, {left: felt.x, top: felt.y}]}>
    <Cloth width={felt.w} height={felt.h} light={{x: felt.w / 2, y: felt.h * 0.46}} tones={TONES} />
  </View>
)

/**
 * The caller gives it the shout's key, so a new shout mounts afresh and its stamp starts from the
 * beginning, even when the words are the same as before.
 */
const Shout = ({layout, shout}: {layout: RondaLayout; shout: ShoutWords}) => (
  <View style={[styles.shout, {top: layout.hit.y - 130}]}>
    {shout.rains && <GoldRain width={layout.width} flakes={28} />}
    <Stamp face={shout.face} words={shout.words} points={shout.points} hold={STAMP_MS} />
  </View>
)

/** The near hand, as those see it who only look on. */
const HeldBacks = ({layout, count}: {layout: RondaLayout; count: number}) =>
  Array.from({length: count}, (_, index) => {
    // The slot is the middle of a card, so half the width and half the height come off before the
    // card is turned about its own middle. A count of 0 draws nothing.
    const {x, y, angle} = fanSlot(layout, index, count)
    const {card} = layout.hand
    const place = {left: x - card / 2, top: y - (card * RONDA_RATIO) / 2}
    return (
      <View key={index} style={[styles.felt, place, {transform: [{rotate: `${angle}deg`}]}]}>
        <CardBack width={card} />
      </View>
    )
  })

/**
 * The shout's zIndex of 80 beats the top bar's 70, and with no pointer events it leaves the
 * buttons below it usable. The felt style also serves the watcher's card backs, which need the
 * same absolute place and deafness to touch.
 */
const styles = StyleSheet.create({
  room: {...StyleSheet.absoluteFill, overflow: 'hidden', backgroundColor: R.night},
  column: {alignSelf: 'center', pointerEvents: 'box-none'},
  felt: {position: 'absolute', pointerEvents: 'none'},
  shout: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    zIndex: 80,
    pointerEvents: 'none',
  },
})
