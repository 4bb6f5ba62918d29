import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {INK} from '@/lib/games/look/table'
import type {Card} from '@/lib/ronda/deck'
import {MS, R, RONDA_RATIO} from '@/lib/ronda/look'
import {holdFor} from '@/lib/ronda/pace'
import {type Seat as SeatNo, sideOf, sidesOf} from '@/lib/ronda/seats'
import {isMyTurn, previewPlay} from '@/lib/ronda/view'
import {callWord, rankPlural, seatName, sideName} from '@/lib/ronda/words'
import {useHaptics} from '@/state/preferences/useHaptics'
import type {RondaDriver} from '@/state/ronda/match/useLocalMatch'
import {useTableSettings} from '@/state/ronda/settings'
import {Cloth} from '../games/card-table/cloth/Cloth'
import {Drawn} from '../games/card-table/drawn-scale'
import {ClothTouch} from '../games/card-table/fan/ClothTouch'
import type {CardPlace} from '../games/card-table/fan/FanCard'
import {GoldRain} from '../games/card-table/shout/GoldRain'
import {Stamp} from '../games/card-table/shout/Stamp'
import {CardBack} from './art/CardFace'
import {Coach, useLastSeconds, useNudges} from './Coach'
import {describePlay} from './describe'
import {HandFan} from './HandFan'
import {HandOver} from './HandOver'
import {
  callAt,
  fanSlot,
  handOrder,
  NEAR_FACE,
  nameWidth,
  type RondaLayout,
  runsOn,
} from './layout/layout'
import {useRondaLayout} from './layout/useRondaLayout'
import {MatchEnd} from './MatchEnd'
import {Seat} from './Seat'
import {Stack} from './Stack'
import {RulesSheet} from './sheets/RulesSheet'
import {ScoresSheet} from './sheets/ScoresSheet'
import {TableMenu} from './sheets/TableMenu'
import {TopBar} from './TopBar'
import {TableCards} from './table-cards/TableCards'
import {useShow} from './useShow'
import {useSpokenTable} from './useSpokenTable'
import {useStep} from './useStep'

/** A play that nobody answers for so long can be made again. */
const ANSWER_MS = 6000
const STAMP_MS = 620
const TONES = {high: R.feltHigh, mid: R.feltMid, low: R.feltLow, edge: R.feltEdge}
const NO_ORDER: ReadonlyMap<Card, number> = new Map()
/** No seat is one's own. */
const NOBODY: SeatNo = -1

interface Props {
  driver: Pick<RondaDriver, 'view' | 'events' | 'thinking'> & {
    /** `false`: it was refused at once. */
    play(card: Card): boolean
    /** When the turn ends, by `performance.now()`. Against the house it never does. */
    clockUntil?: number | null
    /** Only where one deals oneself. */
    next?(): void
  }
  /** Only looks on, from behind the first seat. */
  watching?: boolean
  /** By seat, at a table with people elsewhere. */
  faces?: readonly (string | null | undefined)[]
  /** By seat. */
  names: readonly string[]
  myAvatar?: string | null
  /** Not in a live, which has its own way out. */
  onLeave?: () => void
  onAgain?: () => void
}

interface Pending {
  card: Card
  at: CardPlace
  /** The step that it answers. */
  seq: number
}

/** One match of Ronda. */
export function Table(props: Props) {
  const {driver, watching = false, faces, names, myAvatar, onLeave, onAgain} = props
  const {t, i18n} = useLingui()
  const haptics = useHaptics()
  const {view, events, thinking, play, next} = driver
  const {me, rules, phase, hand} = view
  const {players} = rules
  const settings = useTableSettings()
  const {hints} = settings
  const layout = useRondaLayout(players, me)
  const translate = i18n._.bind(i18n)
  const {show, pileCount, isBusy, leave} = useShow(events, view, layout)
  const {shout, areCallsOn, scores} = useStep(events, view, settings)
  const {seq, list} = events
  const us = sideOf(me, players)
  const self = watching ? NOBODY : me
  useSpokenTable({events, self, nameOf: seat => seatName(seat, self, names, translate)})

  const [lifted, setLifted] = useState<Card | null>(null)
  const selected = lifted && hand.cards.includes(lifted) ? lifted : null
  const [sheet, setSheet] = useState<'menu' | 'scores' | 'rules'>()

  const myTurn = !watching && isMyTurn(view)
  // A card that is played while others still fly waits for them, and then for the table's answer.
  const [asked, setAsked] = useState<Pending>()
  const pending = asked?.seq === seq ? asked : undefined
  const isMine = myTurn && !isBusy && !pending
  const put = useEffectEvent(({card, at}: Pending) => {
    leave(card, at)
    if (!play(card)) setAsked(undefined)
  })
  const isDue = !!pending && !isBusy
  useEffect(() => {
    if (!isDue || !pending) return
    put(pending)
    const timer = setTimeout(setAsked, ANSWER_MS, undefined)
    return () => clearTimeout(timer)
  }, [isDue, pending])
  const {isCalled, hinted} = useNudges(isMine, view, hints)
  const left = useLastSeconds(isMine ? (driver.clockUntil ?? null) : null)

  const deal = list.find(event => event.type === 'deal')
  const dealt = deal?.type === 'deal' ? deal : undefined
  const cards = handOrder(hand.cards)
  const turnOf = (seat: number) => (seat - (dealt?.dealer ?? 0) - 1 + players) % players
  const order = dealt
    ? new Map(cards.map((card, round) => [card, round * players + turnOf(me)]))
    : NO_ORDER
  const arriving = (seat: number) =>
    dealt &&
    Array.from(
      {length: dealt.size},
      (_, round) => (round * players + turnOf(seat)) * MS.dealStep + MS.dealCard,
    )

  const preview = selected && hints && isMine ? previewPlay(view, selected) : undefined
  const lit = new Set(preview?.capture?.taken)
  const sides = Array.from({length: sidesOf(players)}, (_, side) => ({
    name: sideName(side, self, players, names, translate),
    ink: side === us ? R.us : R.them,
  }))
  const isEnd = phase === 'handOver' || phase === 'matchOver'
  const [isBoardDue, setBoardDue] = useState(false)
  useEffect(() => {
    if (!isEnd) return
    const timer = setTimeout(setBoardDue, holdFor(list, players), true)
    return () => {
      clearTimeout(timer)
      setBoardDue(false)
    }
  }, [isEnd])
  const {felt, hit, zoom} = layout
  const handTop = layout.height - layout.hand.baseY + layout.hand.card * RONDA_RATIO
  const called = areCallsOn ? hand.called : null
  const callOf = (seat: SeatNo) => {
    const calls = called?.calls.filter(call => call.seat === seat) ?? []
    const last = calls.at(-1)
    if (!last) return
    const isTwice = calls.length > 1 || last.count === 2
    return {
      words: callWord(last.kind, translate) + (isTwice ? ' x2' : ''),
      line: last.rank === null ? undefined : rankPlural(last.rank, translate),
      won: !!called?.best.includes(seat),
      at: callAt(layout, seat),
    }
  }

  return (
    <View testID="rondaTable" style={styles.room}>
      <LinearGradient colors={[INK.roomTop, INK.roomBottom]} style={StyleSheet.absoluteFill} />
      <View style={[styles.column, {width: layout.width, height: layout.height}]}>
        <View style={[styles.felt, {left: felt.x, top: felt.y}]}>
          <Cloth
            width={felt.w}
            height={felt.h}
            light={{x: felt.w / 2, y: felt.h * 0.46}}
            tones={TONES}
          />
        </View>
        {selected && <ClothTouch onPress={() => setLifted(null)} />}
        <Stack
          testID="rondaStock"
          at={layout.stocks[hand.dealer]}
          count={hand.stock}
          width={layout.stackCard}
          zoom={zoom}
          label={t`Cards to deal`}
        />
        {sides.map(({name, ink}, side) => (
          <Stack
            key={side}
            testID={`rondaPile-${side}`}
            at={layout.piles[side]}
            count={pileCount(side)}
            width={layout.stackCard}
            zoom={zoom}
            label={name}
            color={ink}
          />
        ))}
        <TableCards
          layout={layout}
          cards={show.cards}
          enter={show.enter}
          capture={show.capture}
          take={show.take}
          lit={lit}
        />
        {layout.seats.map((at, seat) => {
          const place = layout.places[seat]
          return (
            <Seat
              key={seat}
              seat={seat}
              place={place}
              at={at}
              zoom={zoom}
              size={Math.round(layout.avatar * (place === 0 ? NEAR_FACE : 1))}
              name={seatName(seat, self, names, translate)}
              avatar={seat === self ? myAvatar : faces?.[seat]}
              isTurn={phase === 'playing' && hand.turn === seat && !isBusy}
              thinking={thinking === seat}
              isUs={sideOf(seat, players) === us}
              count={hand.counts[seat]}
              backCard={layout.backCard}
              room={nameWidth(layout, seat)}
              runsOn={runsOn(layout, seat)}
              arriving={arriving(seat)}
              call={callOf(seat)}
            />
          )
        })}
        {watching ? (
          <HeldBacks layout={layout} count={hand.counts[me]} />
        ) : (
          <HandFan
            layout={layout}
            cards={cards}
            selected={selected}
            hinted={hinted}
            myTurn={myTurn}
            pending={pending?.card ?? null}
            dealFrom={dealt && layout.stocks[dealt.dealer]}
            dealOrder={order}
            hint={card => describePlay(previewPlay(view, card), translate)}
            onSelect={card => {
              haptics('Light')
              setLifted(card)
            }}
            onPlay={(card, at) => {
              setLifted(null)
              if (!pending) setAsked({card, at, seq})
            }}
          />
        )}
        {isMine && !called && (
          <Coach
            bottom={handTop + 42}
            preview={preview}
            isCalled={isCalled}
            left={left}
            zoom={zoom}
            isHinted={!!hinted}
          />
        )}
        {shout && (
          <View key={shout.key} style={[styles.shout, {top: hit.y - 130}]}>
            {shout.rains && <GoldRain width={layout.width} flakes={28} />}
            <Stamp face={shout.face} words={shout.words} points={shout.points} hold={STAMP_MS} />
          </View>
        )}
        <TopBar
          top={layout.top}
          width={layout.width}
          zoom={zoom}
          tallies={sides.map(({name, ink}, side) => ({label: name, value: scores[side], ink}))}
          target={rules.target}
          deal={`${i18n.number(hand.deal)}/${i18n.number(hand.deals)}`}
          onLeave={onLeave}
          onMenu={() => setSheet('menu')}
        />
      </View>
      {isEnd && isBoardDue && (
        <View style={[styles.board, {transform: [{scale: zoom}]}]}>
          <Drawn scale={zoom}>
            {phase === 'matchOver' ? (
              <MatchEnd
                view={view}
                sides={sides}
                us={us}
                watching={watching}
                onAgain={onAgain}
                onLeave={onLeave}
                width={layout.width}
              />
            ) : (
              hand.result && <HandOver result={hand.result} sides={sides} onNext={next} />
            )}
          </Drawn>
        </View>
      )}
      <TableMenu
        open={sheet === 'menu'}
        onScores={() => setSheet('scores')}
        onRules={() => setSheet('rules')}
        onClose={() => setSheet(undefined)}
      />
      <ScoresSheet
        open={sheet === 'scores'}
        view={view}
        sides={sides.map(({name}) => name)}
        onClose={() => setSheet(undefined)}
      />
      <RulesSheet open={sheet === 'rules'} onClose={() => setSheet(undefined)} />
    </View>
  )
}

/** The near hand, as those see it who only look on. */
const HeldBacks = ({layout, count}: {layout: RondaLayout; count: number}) =>
  Array.from({length: count}, (_, index) => {
    const {x, y, angle} = fanSlot(layout, index, count)
    const {card} = layout.hand
    const place = {left: x - card / 2, top: y - (card * RONDA_RATIO) / 2}
    return (
      <View key={index} style={[styles.felt, place, {transform: [{rotate: `${angle}deg`}]}]}>
        <CardBack width={card} />
      </View>
    )
  })

const styles = StyleSheet.create({
  room: {...StyleSheet.absoluteFill, overflow: 'hidden', backgroundColor: R.night},
  column: {alignSelf: 'center', pointerEvents: 'box-none'},
  felt: {position: 'absolute', pointerEvents: 'none'},
  board: {...StyleSheet.absoluteFill, zIndex: 90},
  shout: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    zIndex: 80,
    pointerEvents: 'none',
  },
})
