import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {useHaptics} from '@/components/controls/useHaptics'
import {Text} from '@/components/Text/Text'
import {FONT, INK} from '@/lib/games/look/table'
import type {Card} from '@/lib/ronda/deck'
import {CAPTURE_MS, MS, R, RONDA_RATIO} from '@/lib/ronda/look'
import {sideOf, sidesOf} from '@/lib/ronda/seats'
import {isMyTurn, previewPlay} from '@/lib/ronda/view'
import {callWord, darbaWord, rankPlural, seatName, sideName} from '@/lib/ronda/words'
import type {RondaDriver} from '@/state/games/ronda/match/useLocalMatch'
import {useTableSettings} from '@/state/games/ronda/settings'
import {Cloth} from '../card-table/cloth/Cloth'
import {GoldRain} from '../card-table/shout/GoldRain'
import {Stamp, type StampFace} from '../card-table/shout/Stamp'
import {useTableSound} from '../card-table/sound/useTableSound'
import {describePlay} from './describe'
import {HandFan} from './HandFan'
import {HandOver} from './HandOver'
import {handOrder, type Slot} from './layout/layout'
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

const NEAR_FACE = 0.78
const CALLS_MS = 1500
const YOUR_TURN_MS = 4000
const HINT_MS = 8000
const TONES = {high: R.feltHigh, mid: R.feltMid, low: R.feltLow, edge: R.feltEdge}
const NO_ORDER: ReadonlyMap<Card, number> = new Map()

interface Props {
  driver: Pick<RondaDriver, 'view' | 'events' | 'thinking' | 'next'> & {
    play(card: Card): void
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

interface Shout {
  key: number
  face: StampFace
  words: string
  points: string
  rains: boolean
}

/** One match of Ronda. */
export function Table(props: Props) {
  const {driver, watching = false, faces, names, myAvatar, onLeave, onAgain} = props
  const {t, i18n} = useLingui()
  const haptics = useHaptics()
  const {view, events, thinking, play, next} = driver
  const {me, rules, phase, hand, scores} = view
  const {players} = rules
  const {hints, sound} = useTableSettings()
  const layout = useRondaLayout(players)
  const ring = useTableSound(sound)
  const translate = i18n._.bind(i18n)
  const {show, pileCount, isBusy, leave} = useShow(events, view, layout)
  const us = sideOf(me, players)

  const [selected, setSelected] = useState<Card | null>(null)
  const [hinted, setHinted] = useState<Card | null>(null)
  const [sheet, setSheet] = useState<'menu' | 'scores' | 'rules'>()
  const [shout, setShout] = useState<Shout>()
  const [callsOf, setCallsOf] = useState<number>()
  const [nudges, setNudges] = useState(false)

  // What is heard, felt and stamped of each step, once.
  const timers = useRef(new Set<ReturnType<typeof setTimeout>>())
  const later = (ms: number, task: () => void) => {
    const timer = setTimeout(() => {
      timers.current.delete(timer)
      task()
    }, ms)
    timers.current.add(timer)
  }
  const hear = useEffectEvent(() => {
    for (const event of events.list) {
      if (event.type === 'deal') {
        haptics('Light')
        ring('shuffle', 0.7)
        setSelected(null)
      } else if (event.type === 'calls') {
        if (!event.result.calls.length) continue
        ring('bid', 0.8)
        setCallsOf(events.seq)
        later(CALLS_MS, () => setCallsOf(undefined))
      } else if (event.type === 'play') {
        const {seat, capture, points} = event.play
        ring('play', seat === me ? 0.95 : 0.75)
        if (!capture) continue
        later(MS.play + MS.takeWait, () => ring('gather', 0.7))
        const {darba, missa, from} = capture
        if (!darba && !missa) continue
        const robbed = from === us
        later(MS.play, () => {
          if (robbed) haptics('Medium')
          if (darba === 3) haptics('Heavy')
          ring(darba === 3 ? 'capot' : darba === 2 ? 'emji' : 'bid', 0.85)
          setShout({
            key: events.seq,
            face: robbed ? 'red' : darba >= 2 ? 'gold' : 'paper',
            words: darba ? `${darbaWord(darba, translate)}!` : t`Missa!`,
            points: `+${i18n.number(points)}`,
            rains: darba === 3,
          })
        })
      } else if (event.type === 'lastTake') later(MS.takeWait, () => ring('gather', 0.7))
      else if (event.type === 'matchOver') {
        later(CAPTURE_MS, () => ring(event.winner === us ? 'win' : 'lose', 0.8))
      }
    }
  })
  const {seq} = events
  useEffect(() => hear(), [seq])
  useEffect(() => {
    const waiting = timers.current
    return () => {
      for (const timer of waiting) clearTimeout(timer)
    }
  }, [])

  const deal = events.list.find(event => event.type === 'deal')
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

  const isMine = !watching && isMyTurn(view) && !isBusy
  useEffect(() => {
    if (!isMine) return
    const timer = setTimeout(setNudges, YOUR_TURN_MS, true)
    return () => {
      clearTimeout(timer)
      setNudges(false)
    }
  }, [isMine])
  const findGood = useEffectEvent(() => {
    const worth = hand.cards.map(card => {
      const {capture, points} = previewPlay(view, card)
      return points * 3 + (capture ? capture.taken.length + capture.stolen.length : 0)
    })
    setHinted(hand.cards[worth.indexOf(Math.max(...worth))] ?? null)
  })
  useEffect(() => {
    if (!isMine || !hints) return
    const timer = setTimeout(() => findGood(), HINT_MS)
    return () => {
      clearTimeout(timer)
      setHinted(null)
    }
  }, [isMine, hints])

  const preview = selected && hints && isMine ? previewPlay(view, selected) : undefined
  const lit = new Set(preview?.capture?.taken)
  const put = (card: Card, at: Slot) => {
    leave(card, at)
    setSelected(null)
    play(card)
  }
  const sides = Array.from({length: sidesOf(players)}, (_, side) => ({
    name: sideName(side, me, players, names, translate),
    ink: side === us ? R.us : R.them,
  }))
  const [isBoardDue, setBoardDue] = useState(false)
  const isEnd = phase === 'handOver' || phase === 'matchOver'
  useEffect(() => {
    if (!isEnd) return setBoardDue(false)
    const timer = setTimeout(setBoardDue, CAPTURE_MS, true)
    return () => clearTimeout(timer)
  }, [isEnd])
  const {felt, hit} = layout
  const handTop = layout.height - layout.hand.baseY + layout.hand.card * RONDA_RATIO
  const called = callsOf === undefined ? undefined : hand.called

  return (
    <View testID="rondaTable" style={styles.room}>
      <LinearGradient colors={[INK.roomTop, INK.roomBottom]} style={StyleSheet.absoluteFill} />
      <View style={[styles.felt, {left: felt.x, top: felt.y}]}>
        <Cloth
          width={felt.w}
          height={felt.h}
          light={{x: felt.w / 2, y: felt.h * 0.46}}
          tones={TONES}
        />
      </View>
      <Stack
        testID="rondaStock"
        at={layout.stocks[hand.dealer]}
        count={hand.stock}
        width={layout.backCard + 6}
        label={t`Cards to deal`}
      />
      {sides.map(({name, ink}, side) => (
        <Stack
          key={name}
          testID={`rondaPile-${side}`}
          at={layout.piles[side]}
          count={pileCount(side)}
          width={layout.backCard + 6}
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
        const calls = called?.calls.filter(call => call.seat === seat) ?? []
        const last = calls.at(-1)
        const twice = calls.length > 1 || last?.count === 2
        return (
          <Seat
            key={seat}
            {...{seat, place, at}}
            size={Math.round(layout.avatar * (place === 0 ? NEAR_FACE : 1))}
            name={seatName(seat, me, names, translate)}
            avatar={seat === me && !watching ? myAvatar : faces?.[seat]}
            isTurn={phase === 'playing' && hand.turn === seat && !isBusy}
            thinking={thinking === seat}
            isUs={sideOf(seat, players) === us}
            count={hand.counts[seat]}
            backCard={layout.backCard}
            arriving={arriving(seat)}
            call={
              last && {
                words: callWord(last.kind, translate) + (twice ? ' ×2' : ''),
                line: last.rank === null ? undefined : rankPlural(last.rank, translate),
                won: !!called?.best.includes(seat),
              }
            }
          />
        )
      })}
      <HandFan
        {...{layout, cards, selected, hinted}}
        dealFrom={dealt && layout.stocks[dealt.dealer]}
        dealOrder={order}
        myTurn={isMine}
        hint={card => describePlay(previewPlay(view, card), translate)}
        onSelect={card => {
          haptics('Light')
          setSelected(card)
        }}
        onPlay={put}
      />
      {(preview || (isMine && (nudges || hinted))) && (
        <Animated.View
          entering={FadeIn.duration(140)}
          exiting={FadeOut.duration(120)}
          style={[styles.pillRow, {bottom: handTop + 16}]}
        >
          <View style={[styles.pill, !preview && (hinted ? styles.hint : styles.yours)]}>
            <Text
              testID="rondaPill"
              accessibilityLiveRegion="polite"
              numberOfLines={1}
              style={[
                styles.pillWords,
                preview?.capture && {color: R.goldBright},
                !preview && (hinted ? {color: R.goldBright} : {color: R.ink}),
              ]}
            >
              {preview
                ? describePlay(preview, translate)
                : hinted
                  ? t`This one looks good`
                  : t`Your turn`}
            </Text>
          </View>
        </Animated.View>
      )}
      {shout && (
        <View key={shout.key} style={[styles.shout, {top: hit.y - 150}]}>
          {shout.rains && <GoldRain width={layout.width} flakes={28} />}
          <Stamp face={shout.face} words={shout.words} points={shout.points} hold={620} />
        </View>
      )}
      <TopBar
        top={layout.top}
        tallies={sides.map(({name, ink}, side) => ({label: name, value: scores[side], ink}))}
        target={rules.target}
        deal={`${hand.deal}/${hand.deals}`}
        onLeave={onLeave}
        onMenu={() => setSheet('menu')}
      />
      {phase === 'handOver' && isBoardDue && hand.result && (
        <HandOver result={hand.result} sides={sides} onNext={() => void next()} />
      )}
      {phase === 'matchOver' && isBoardDue && (
        <MatchEnd {...{view, sides, us, onAgain, onLeave}} width={layout.width} />
      )}
      <TableMenu
        open={sheet === 'menu'}
        onScores={() => setSheet('scores')}
        onRules={() => setSheet('rules')}
        onClose={() => setSheet(undefined)}
      />
      <ScoresSheet
        open={sheet === 'scores'}
        {...{view, sides: sides.map(({name}) => name)}}
        onClose={() => setSheet(undefined)}
      />
      <RulesSheet open={sheet === 'rules'} onClose={() => setSheet(undefined)} />
    </View>
  )
}

const PILL = 34

const styles = StyleSheet.create({
  room: {...StyleSheet.absoluteFill, overflow: 'hidden', backgroundColor: R.night},
  felt: {position: 'absolute', pointerEvents: 'none'},
  pillRow: {
    ...{position: 'absolute', left: 16, right: 16, alignItems: 'center', zIndex: 60},
    pointerEvents: 'none',
  },
  pill: {
    ...{minHeight: PILL, justifyContent: 'center', paddingHorizontal: 16, borderRadius: PILL / 2},
    ...{backgroundColor: R.glassDeep, borderWidth: 1, borderColor: R.glassLine},
  },
  yours: {backgroundColor: R.gold, borderColor: R.goldBright},
  hint: {backgroundColor: R.goldWash, borderColor: R.goldEdge},
  pillWords: {color: R.textSoft, fontSize: FONT.mid, fontWeight: '800'},
  shout: {
    ...{position: 'absolute', left: 0, right: 0, alignItems: 'center', zIndex: 80},
    pointerEvents: 'none',
  },
})
