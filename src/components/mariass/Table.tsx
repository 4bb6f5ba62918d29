import {useLingui} from '@lingui/react/macro'
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, useEffect, useEffectEvent, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {MicButton} from '@/components/games/mic/MicButton'
import {useReading} from '@/components/kit/reading'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'
import {CARD_RATIO, cap, FONT, INK, T} from '@/lib/games/look/table'
import {type Card, sortHand} from '@/lib/mariass/deck'
import {suggestCard} from '@/lib/mariass/house/house'
import {sleepingCard} from '@/lib/mariass/open'
import {isOpponent, next, SEATS, type Seat as SeatNo, type Team, teamOf} from '@/lib/mariass/seats'
import {TURN_MS} from '@/lib/mariass/table'
import {isSuitCall} from '@/lib/mariass/tricks'
import type {BidAction, MariassAction, MariassEvent} from '@/lib/mariass/types'
import {canEmjiFrom, legalBidsFor, legalPlaysFor} from '@/lib/mariass/view'
import {noticeText, whyNot} from '@/lib/mariass/why-not'
import {callWords} from '@/lib/mariass/words'
import {useTableLooks} from '@/state/games/looks'
import {LooksContext} from '@/state/games/looks-context'
import {setSettings, useTableSettings} from '@/state/mariass/settings'
import type {MariassTip} from '@/state/mariass/table'
import {useHaptics} from '@/state/preferences/useHaptics'
import {ClothTouch} from '../games/card-table/fan/ClothTouch'
import {useTableSound} from '../games/card-table/sound/useTableSound'
import {BidPanel} from './bidding/BidPanel'
import {Dealing} from './bidding/Dealing'
import {Felt} from './cloth/Felt'
import {TrickLayer} from './cloth/TrickLayer'
import type {TableDriver} from './driver'
import {HandFan} from './HandFan'
import {HandOver} from './HandOver'
import {Fitted} from './layout/Fitted'
import {type FanSlot, seatedLayout, seatOrigin} from './layout/layout'
import {useTableLayout} from './layout/useTableLayout'
import {MatchEnd} from './MatchEnd'
import {Seat} from './Seat'
import {Shout} from './Shout'
import {SitHere} from './SitHere'
import {EmjiSheet} from './sheets/EmjiSheet'
import {ScoresSheet} from './sheets/ScoresSheet'
import {TableMenu} from './sheets/TableMenu'
import {TipCard} from './TipCard'
import {TopBar} from './TopBar'
import {ThrownThing} from './throws/ThrownThing'
import {useDeal} from './useDeal'
import {useSpokenTable} from './useSpokenTable'
import {useTableEvents} from './useTableEvents'
import {useTip} from './useTip'
import {VoiceSheet} from './VoiceSheet/VoiceSheet'

const NOTICE_MS = 2400
const HINT_MS = 8000
const NEAR_FACE = 0.78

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
  onInvite?: () => void
  /** What a match for chips brought, in its end. */
  payout?: ReactNode
}

type SheetName = 'menu' | 'scores' | 'emji' | 'voices'

/** One match of Mariass from one chair, wherever it is run. */
export function Table({
  driver,
  names,
  myAvatar,
  isLocal = false,
  onLeave,
  onAgain,
  onInvite,
  payout,
}: Props) {
  const {t, i18n} = useLingui()
  const haptics = useHaptics()
  const {listed} = useReading()
  const {me, watching, view, events, thinking, clock, shout, sweep, faces, notice, room} = driver
  const {phase, hand, rules, scores} = view
  const {contract, trick, bidding} = hand
  const us = teamOf(me)
  const isLive = !onLeave
  const settings = useTableSettings()
  const layout = seatedLayout(useTableLayout(settings.view), me)
  const looks = useTableLooks()
  const translate = i18n._.bind(i18n)
  const play = useTableSound(settings.sound)

  const [selected, setSelected] = useState<Card | null>(null)
  const [hinted, setHinted] = useState<Card | null>(null)
  const [sheet, setSheet] = useState<SheetName>()
  const [words, setWords] = useState<{key: number; text: string}>()
  const {plan, isDealing} = useDeal(driver, layout)
  /** Where the player's own cards of this hand left it. */
  const leaving = useRef(new Map<Card, FanSlot>())
  useTableEvents({
    driver,
    play,
    isFresh: plan?.key === 'open',
    onDeal: () => {
      setSelected(null)
      setHinted(null)
      leaving.current.clear()
    },
  })

  const say = (text: string) => setWords({key: Date.now(), text})
  useEffect(() => {
    if (!words) return
    const timer = setTimeout(setWords, NOTICE_MS, undefined)
    return () => clearTimeout(timer)
  }, [words])
  const noticeKey = notice?.key
  useEffect(() => {
    const text = notice && noticeText(notice.kind, translate)
    if (text) say(text)
  }, [noticeKey])

  const nameOf = (seat: SeatNo) => names[seat] ?? ''
  const turn = phase === 'bidding' ? bidding.turn : phase === 'playing' ? hand.turn : undefined
  const isMyTurn = !watching && turn === me && !sweep && !isDealing
  const plays = isMyTurn && phase === 'playing'
  const bids = isMyTurn && phase === 'bidding' ? legalBidsFor(view) : []
  const legal = new Set(plays ? legalPlaysFor(view) : [])
  // Lifted before the turn came, it would only lie over the cards that may be played.
  if (plays && selected && !legal.has(selected)) setSelected(null)
  const trump = contract && isSuitCall(contract.call) ? contract.call : undefined
  const cards = watching ? [] : sortHand(hand.cards, trump)

  // Against the house, whoever hesitates for long is shown a good card.
  const played = `${hand.no}-${hand.tricks.length}-${trick.length}`
  useEffect(() => {
    if (!isLocal || !plays) return
    const timer = setTimeout(() => setHinted(suggestCard(view)), HINT_MS)
    return () => {
      clearTimeout(timer)
      setHinted(null)
    }
  }, [isLocal, plays, played, selected])

  const isStill = !sweep && !isDealing && !thinking
  const {tip, closeTip} = useTip(view, !isLive && isStill && !sheet && !watching)
  useSpokenTable({driver, nameOf, isMyTurn})
  const calls = useEffectEvent(() => {
    if (!isLocal) play('turn', 0.6)
  })
  useEffect(() => {
    if (isMyTurn) calls()
  }, [isMyTurn])
  const act = (action: MariassAction) => driver.act(action)
  const put = (card: Card, slot: FanSlot) => {
    leaving.current.set(card, slot)
    setSelected(null)
    if (!act({type: 'play', seat: me, card})) say(t`This isn’t allowed`)
  }
  // At a table of several people everybody has to have seen enough.
  const stage = `${hand.no} ${phase}`
  const [agreed, setAgreed] = useState('')
  // The next match has a hand of the same number.
  if (agreed && agreed !== stage) setAgreed('')
  const hasAgreed = !isLocal && agreed === stage
  const agree = (type: 'settle' | 'next') => {
    setAgreed(stage)
    act({type})
  }
  const nextHand = useRef(() => {})
  useEffect(() => {
    nextHand.current = () => agree('next')
  })
  const [goOn] = useState(() => () => nextHand.current())

  const sideOf = (team: Team) => SEATS.filter(seat => teamOf(seat) === team).map(nameOf)
  // Whoever looks on is on neither side.
  const sides = watching
    ? {us: listed(sideOf(us)), them: listed(sideOf((1 - us) as Team))}
    : undefined
  const bidOf = (seat: SeatNo): BidAction | undefined => {
    if (contract) return contract.bidder === seat ? contract.call : undefined
    return bidding.calls.findLast(call => call.seat === seat)?.action
  }
  const sizeOf = (seat: SeatNo) =>
    Math.round(layout.avatar * layout.seatScale[seat] * (layout.place[seat] === 0 ? NEAR_FACE : 1))
  const handTop = layout.height - layout.hand.baseY + layout.hand.card * CARD_RATIO
  // A doubled contract is its bidder's shout, and its words tell of who doubled.
  const shouter = (shout?.kind === 'double' ? contract?.doubledBy : shout?.seat) ?? null
  const isReview = phase === 'review'
  const hasRivalPlayed = hand.tricks.length > 0 || trick.some(({seat}) => isOpponent(seat, me))
  const mayAccuse = !watching && canEmjiFrom(view) && hasRivalPlayed
  const isAccusing = sheet === 'emji'
  const {hold} = driver
  useEffect(() => {
    if (!isAccusing || !hold) return
    hold(true)
    return () => hold(false)
  }, [isAccusing, hold])
  const endClaim = useEffectEvent(() => {
    setSheet(undefined)
    say(t`It is too late for an emji`)
  })
  useEffect(() => {
    if (isAccusing && !mayAccuse) endClaim()
  }, [isAccusing, mayAccuse])
  const result = hand.result
  const isOver = phase === 'handOver' || phase === 'matchOver'
  const boardIn = boardWait(events.list)
  const [isBoardDue, setBoardDue] = useState(false)
  useEffect(() => {
    if (!isOver) return setBoardDue(false)
    const timer = setTimeout(setBoardDue, boardIn, true)
    return () => clearTimeout(timer)
  }, [isOver, boardIn])

  return (
    <LooksContext.Provider value={looks}>
      <View testID="mariassTable" style={styles.room}>
        <LinearGradient colors={[INK.roomTop, INK.roomBottom]} style={StyleSheet.absoluteFill} />
        <Felt layout={layout} />
        {selected && <ClothTouch onPress={() => setSelected(null)} />}
        {[1, 2, 3, 0].map(step => {
          const seat = next(me, step)
          const you = seat === me && !watching
          const place = layout.place[seat]
          return (
            <Seat
              key={seat}
              seat={seat}
              place={place}
              you={you}
              isWatched={watching}
              at={layout.seats[seat]}
              name={nameOf(seat)}
              view={layout.view}
              size={sizeOf(seat)}
              avatar={you ? myAvatar : faces[seat]}
              isTurn={turn === seat && !sweep}
              clock={clock?.seat === seat ? {until: clock.until, total: TURN_MS} : undefined}
              thinking={thinking === seat}
              dealer={hand.dealer === seat}
              bid={bidOf(seat)}
              isBidder={contract?.bidder === seat}
              isDoubled={contract?.doubled}
              count={you ? 0 : hand.counts[seat]}
              hand={hand.no}
              arrive={plan?.arrive[seat]}
              backCard={layout.backCard}
              team={teamOf(seat) === us ? 'us' : 'them'}
              did={room?.people.find(person => person.seat === seat)?.did}
              mic={!!room?.micSeats.has(seat)}
              onPress={
                room?.onFace && !you && room.people.some(person => person.seat === seat)
                  ? () => room.onFace?.(seat)
                  : undefined
              }
            />
          )
        })}
        <TrickLayer
          layout={layout}
          plays={sweep ? sweep.plays : trick}
          me={me}
          sweep={sweep}
          sleeping={sleepingCard(hand)}
          origin={(seat, card) =>
            (seat === me && leaving.current.get(card)) || seatOrigin(layout, seat)
          }
        />
        <HandFan
          layout={layout}
          cards={cards}
          legal={legal}
          selected={selected}
          hinted={hinted}
          dealFrom={plan?.from}
          dealOrder={plan?.order ?? NO_ORDER}
          myTurn={plays}
          emji={rules.emji}
          onSelect={card => {
            haptics('Light')
            setSelected(card)
          }}
          onPlay={put}
          onForce={put}
          onRefused={card => say(whyNot(view, card, translate))}
        />
        {isDealing && phase === 'bidding' && (
          <Dealing label={t`Dealing the cards`} bottom={handTop + 62} />
        )}
        {bids.length > 0 && (
          <BidPanel
            bids={bids}
            standing={
              bidding.high ? {name: nameOf(bidding.high.seat), call: bidding.high.call} : undefined
            }
            turned={hand.turned}
            bottom={handTop + 8}
            onBid={action => act({type: 'bid', seat: me, action})}
          />
        )}
        {mayAccuse && (
          <View style={[styles.claims, {bottom: handTop + 14}]}>
            <Claim testID="mariassEmjiButton" label={t`Emji`} onPress={() => setSheet('emji')} />
            {isReview && !hasAgreed && (
              <Claim
                isMain
                testID="mariassSettle"
                label={t`Go on`}
                onPress={() => agree('settle')}
              />
            )}
          </View>
        )}
        {!!words && (
          <Animated.View
            key={words.key}
            entering={FadeIn.duration(140)}
            exiting={FadeOut.duration(160)}
            style={[styles.notice, {bottom: handTop + 62}]}
          >
            <Text
              testID="mariassNotice"
              accessibilityLiveRegion="polite"
              style={styles.noticeWords}
            >
              {words.text}
            </Text>
          </Animated.View>
        )}
        {watching &&
          room?.onSit &&
          room.openSeats.map(seat => (
            <SitHere
              key={seat}
              testID={`mariassSit-${seat}`}
              at={layout.seats[seat]}
              size={sizeOf(seat)}
              onPress={() => room.onSit?.(seat)}
            />
          ))}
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
        <Shout
          layout={layout}
          shout={shout}
          name={shouter === null ? '' : nameOf(shouter)}
          call={contract ? callWords(contract.call, translate) : ''}
        />
        <TopBar
          top={layout.top}
          us={scores[us]}
          them={scores[1 - us]}
          sides={sides}
          target={rules.target}
          sound={settings.sound}
          mic={room?.voice && <MicButton voice={room.voice} size={40} />}
          onLeave={onLeave}
          onSound={() => setSettings({sound: !settings.sound})}
          onMenu={() => setSheet('menu')}
        />
        {phase === 'handOver' && isBoardDue && result && (
          <Fitted width={layout.width} height={layout.height} least={370}>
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
        )}
        {phase === 'matchOver' && isBoardDue && (
          <Fitted width={layout.width} height={layout.height} least={460}>
            <MatchEnd
              view={view}
              us={us}
              onAgain={onAgain}
              onLeave={onLeave}
              payout={payout}
              winners={watching && view.winner !== null ? sideOf(view.winner) : undefined}
              width={layout.width}
            />
          </Fitted>
        )}
      </View>
      <TableMenu
        open={sheet === 'menu'}
        rules={rules}
        onScores={() => setSheet('scores')}
        onInvite={onInvite}
        onVoices={room?.voice && (() => setSheet('voices'))}
        onClose={() => setSheet(undefined)}
      />
      {room?.voice && (
        <VoiceSheet
          open={sheet === 'voices'}
          voice={room.voice}
          me={watching ? undefined : room.people.find(person => person.seat === me)?.did}
          people={room.people}
          onClose={() => setSheet(undefined)}
        />
      )}
      <ScoresSheet
        open={sheet === 'scores'}
        view={view}
        us={us}
        sides={sides}
        name={nameOf}
        onClose={() => setSheet(undefined)}
      />
      <EmjiSheet
        open={sheet === 'emji'}
        view={view}
        name={nameOf}
        onAct={action => {
          if (!act(action)) say(t`It is too late for an emji`)
        }}
        onClose={() => setSheet(undefined)}
      />
    </LooksContext.Provider>
  )
}

/** The board waits for what is shown: a word over the table, or the last trick. */
function boardWait(events: readonly MariassEvent[]): number {
  const result = events.find(event => event.type === 'handOver')?.result
  if (result && (result.capot || result.teis || result.end !== 'played')) return 2200
  return events.some(({type}) => type === 'trick') ? 1200 : 150
}

/** A tip stands over what it speaks of. */
function tipOver(tip: MariassTip, mayAccuse: boolean): number {
  if (tip === 'bid-billet') return 186
  if (tip === 'bid-turnike') return 150
  return tip === 'emji' && mayAccuse ? 24 + CLAIM : 24
}

const NO_ORDER: ReadonlyMap<Card, number> = new Map()

interface ClaimProps {
  testID: string
  label: string
  isMain?: boolean
  onPress: () => void
}

const Claim = ({testID, label, isMain = false, onPress}: ClaimProps) => (
  <Press
    testID={testID}
    role="button"
    accessibilityLabel={label}
    hitSlop={6}
    onPress={onPress}
    style={[styles.claim, isMain && {backgroundColor: T.gold}]}
  >
    <Text style={[styles.claimWord, isMain && {color: T.ink}]}>{label}</Text>
  </Press>
)

const CLAIM = 36

const styles = StyleSheet.create({
  room: {...StyleSheet.absoluteFill, overflow: 'hidden', backgroundColor: T.night},
  claims: {
    position: 'absolute',
    right: 14,
    flexDirection: 'row',
    gap: 8,
    zIndex: 55,
    pointerEvents: 'box-none',
  },
  claim: {
    minHeight: CLAIM,
    paddingHorizontal: 16,
    borderRadius: cap(CLAIM),
    justifyContent: 'center',
    backgroundColor: T.glassDeep,
    borderWidth: 1,
    borderColor: T.glassLine,
  },
  claimWord: {color: T.text, fontSize: FONT.mid, fontWeight: '800'},
  notice: {
    position: 'absolute',
    left: 20,
    right: 20,
    alignItems: 'center',
    zIndex: 80,
    pointerEvents: 'none',
  },
  noticeWords: {
    paddingHorizontal: 16,
    paddingVertical: 9,
    borderRadius: 18,
    overflow: 'hidden',
    color: T.text,
    fontSize: FONT.mid,
    fontWeight: '700',
    textAlign: 'center',
    backgroundColor: T.glassDeep,
  },
})
