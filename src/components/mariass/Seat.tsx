/*
 * Draws one player round an anchor point: card backs, the turn's halo and clock, the face, and
 * small marks for dealer, microphone, name and bid. Seat holds no state of its own and gets the
 * facts as props; Clock alone keeps a ticking time. Where the name and bid stand depends on the
 * place at the table, on the layout's view and on whether somebody only looks on. The visible
 * marks are mostly hidden from screen readers, which get one combined label on the face instead.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import Svg, {Circle} from 'react-native-svg'
import {FramedAvatar} from '@/components/games/cards/FramedAvatar'
import {CardBack} from '@/components/games/cards/PlayingCard'
import {Mic_Filled_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {useReading} from '@/components/kit/reading'
import {InitialFace} from '@/components/people/InitialsFace/InitialFace'
import {Text} from '@/components/Text/Text'
import {CARD_RATIO, cap, FONT, T} from '@/lib/games/look/table'
import type {BidAction} from '@/lib/mariass/types'
import {bidWords, spokenBid} from '@/lib/mariass/words'
import {useSeatFrame} from '@/state/games/looks'
import {FadeInBack} from '../games/card-table/seat/FadeInBack'
import {Thinking} from '../games/card-table/seat/Thinking'
import {useTurnPulse} from '../games/card-table/seat/useTurnPulse'
import type {At, TableLayout} from './layout/layout'

interface Props {
  /**
   * The fixed number in the match, used for the test ID and the look of the initials. Where the
   * player appears on the screen is told by place, not by this.
   */
  seat: number
  /** 0 near, 1 on the right, 2 across, 3 on the left. */
  place: number
  you: boolean
  /** Seen by somebody who plays in no seat. */
  isWatched: boolean
  /** From one's own chair, the hand and the trick cover some of what stands round a face. */
  view: TableLayout['view']
  /**
   * The middle of the face; half of size is taken off both ways to get the corner of the box.
   */
  at: At
  size: number
  name: string
  avatar?: string | null
  isTurn: boolean
  /**
   * The end of the turn on the clock of Date.now, and the length of a whole turn, both in
   * milliseconds.
   */
  clock?: {until: number; total: number}
  thinking: boolean
  dealer: boolean
  bid?: BidAction
  isBidder: boolean
  /**
   * Has an effect only together with isBidder, so it may be given to all the seats alike.
   */
  isDoubled?: boolean
  /** How many cards are held. */
  count: number
  /** Another hand has other cards. */
  hand: string | number
  /** When the dealt cards arrive, in milliseconds. */
  arrive?: readonly number[]
  backCard: number
  team: 'us' | 'them'
  did?: string | null
  mic: boolean
  /**
   * Without it the face is no button and can't be pressed, but it still carries the label.
   */
  onPress?: () => void
}

/** One player: a face, whose turn it is, and the backs of their cards. */
export function Seat(props: Props) {
  const {listed} = useReading()
  const {
    seat,
    place,
    you,
    isWatched,
    view,
    at,
    size,
    name,
    avatar,
    isTurn,
    clock,
    thinking,
    dealer,
    bid,
  } = props
  const {
    isBidder,
    isDoubled = false,
    count,
    hand,
    arrive,
    backCard,
    team,
    did,
    mic,
    onPress,
  } = props
  const {t, i18n} = useLingui()
  const frame = useSeatFrame(did ?? undefined, you)
  const pulse = useTurnPulse(isTurn)
  const lit = useAnimatedStyle(() => ({opacity: pulse.get()}))
  const translate = i18n._.bind(i18n)
  const color = T[team]
  // Only the nearest seat in the view from one's own chair: its name and bid go above the face, as
  // the space beside and below is not free there.
  const isLow = view === 'seat' && place === 0
  // Where one has no hand of one's own, the nearest player's cards lie beside the face.
  const hasCards = isWatched && !isLow && place === 0
  // Moves the name below the column of backs. In Backs the lower edge of card i lies at size / 2 +
  // (0.5 + 0.15 * i) card heights, which for the eighth card (i = 7) is 1.55 heights, and 4 more
  // are left as a gap. The undefined bottom cancels the one from the beside style, which would
  // otherwise stretch or shift the plate. The bid is pushed to the right past the same column.
  const underCards = {
    left: -4,
    marginLeft: 0,
    bottom: undefined,
    top: size / 2 + 1.55 * CARD_RATIO * backCard + 4,
  }
  // Four points wider than the face on each side, to match the offset of -4 in the halo and clock
  // styles: a face of 60 gets a ring of 68 with the same centre.
  const ring = {width: size + 8, height: size + 8, borderRadius: cap(size + 8)}
  // The order in which the seat is read out. A fact that doesn't apply leaves a falsy entry for
  // listed to deal with. The name plate, the dealer's letter and the bid are hidden from screen
  // readers, so whatever they show has to be said here as well.
  const label = [
    you ? t`${name}, you` : name,
    isTurn && t`To play`,
    dealer && t`Dealer`,
    bid && spokenBid(bid, translate),
    isBidder && isDoubled && t`Doubled`,
    !you && count > 0 && t`Cards: ${count}`,
  ]
  // Children are painted in order, so the backs lie under the halo and the face, and the marks lie
  // over them. One's own seat gets no backs.
  return (
    <View
      testID={`mariassSeat-${seat}`}
      style={[
        styles.seat,
        {left: at.x - size / 2, top: at.y - size / 2, width: size, height: size},
      ]}
    >
      {!you && (
        <Backs
          place={place}
          count={count}
          card={backCard}
          size={size}
          hand={hand}
          arrive={arrive}
        />
      )}
      <Animated.View style={[styles.halo, ring, {borderColor: color}, lit]} />
      {clock && <Clock size={size + 8} {...clock} />}
      <Pressable
        accessible
        role={onPress && 'button'}
        accessibilityLabel={listed(label)}
        disabled={!onPress}
        hitSlop={6}
        onPress={onPress}
      >
        <FramedAvatar frame={frame} size={size} avatar={avatar} name={name}>
          {avatar ? undefined : <InitialFace name={name} skin={seat} size={size} />}
        </FramedAvatar>
      </Pressable>
      {dealer && (
        <View style={styles.dealer}>
          <Text aria-hidden allowFontScaling={false} style={styles.dealerWord}>
            {t({message: 'D', context: 'Mark of the dealer at a card table'})}
          </Text>
        </View>
      )}
      {mic && (
        <View style={styles.mic}>
          <Mic size={10} style={{color: T.night}} />
        </View>
      )}
      <View
        style={[
          styles.plate,
          isLow ? styles.above : place === 0 ? styles.beside : styles.under,
          // At the sides a long name ends before the table does.
          {minWidth: size, maxWidth: place % 2 ? Math.max(72, size + 22) : 96},
          hasCards && underCards,
        ]}
      >
        <Text
          aria-hidden
          numberOfLines={1}
          maxFontSizeMultiplier={1.3}
          style={[styles.name, {color: isTurn || isWatched ? color : T.text}]}
        >
          {name}
        </Text>
      </View>
      {bid && (
        <View
          aria-hidden
          style={[
            styles.bid,
            isBidder && styles.contract,
            isLow
              ? styles.bidAbove
              : place === 0
                ? styles.bidMine
                : place === 1
                  ? styles.bidRight
                  : styles.bidOther,
            view === 'seat' && place % 2 === 1 && styles.bidOver,
            view === 'low' && (place === 1 ? styles.bidBefore : styles.bidBeside),
            hasCards && {marginLeft: 6 + Math.ceil(1.3 * backCard)},
          ]}
        >
          <Text
            allowFontScaling={false}
            numberOfLines={1}
            style={[styles.bidWord, isBidder && {color: T.ink}]}
          >
            {bidWords(bid, translate) + (isBidder && isDoubled ? ' ×2' : '')}
          </Text>
        </View>
      )}
      {thinking && <Thinking size={size} top={-16} />}
    </View>
  )
}

interface BacksProps {
  place: number
  count: number
  card: number
  size: number
  hand: string | number
  arrive?: readonly number[]
}

function Backs({place, count, card, size, hand, arrive = []}: BacksProps) {
  const height = card * CARD_RATIO
  const isAcross = place === 2
  const isRight = place === 1
  // The last cards of the hand are the ones on their way. With count 8 and three arrival times,
  // first is 5: cards 0 to 4 get no time, and card 5 takes arrive[0]. Without arrive, first equals
  // count and no card gets a time.
  const first = count - arrive.length
  return Array.from({length: count}, (_, i) => {
    // Across the table the backs form a centred fan: with size 60, card 20 and count 5 it is 20 +
    // 4 * 6 = 44 wide, starts at 8, and turns from -8 to 8 degrees. Elsewhere they form a column
    // beside the face, to its left for the seat on the right and to its right for the others.
    const at = isAcross
      ? {
          left: size / 2 - (card + (count - 1) * 0.3 * card) / 2 + 0.3 * card * i,
          top: -0.8 * height,
          turn: (i - (count - 1) / 2) * 4,
        }
      : {
          left: isRight ? -1.2 * card : size + 4,
          top: size / 2 - height / 2 + 0.15 * height * i,
          turn: isRight ? 5 : -5,
        }
    // The hand is part of the key, so a new hand mounts fresh backs that fade in again. Within a
    // hand a smaller count only drops the last key, and the other cards stay mounted.
    return (
      <FadeInBack
        key={`${hand}-${i}`}
        arrives={i >= first ? arrive[i - first] : undefined}
        style={{left: at.left, top: at.top, transform: [{rotate: `${at.turn}deg`}]}}
      >
        <CardBack width={card} />
      </FadeInBack>
    )
  })
}

/**
 * Below this much time left the ring changes to its warning colour; at exactly 5000 it has not
 * changed yet.
 */
const LOW_MS = 5000
const TICK_MS = 200

/** What is left of the turn, round the face. */
function Clock({size, until, total}: {size: number; until: number; total: number}) {
  // The function itself is passed, so React calls it once for the first value and not on every
  // render.
  const [now, setNow] = useState(Date.now)
  // The timer runs as long as the clock is mounted and is cleared with it; a new until needs no
  // new timer, because the time left is worked out on every render.
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), TICK_MS)
    return () => clearInterval(timer)
  }, [])
  const left = Math.max(0, until - now)
  // Half the stroke width of 3 is taken off, so the line stays inside the drawing.
  const radius = size / 2 - 1.5
  // One dash as long as the time left, then a gap of a whole circle, leaves a single arc. For size
  // 68 the radius is 32.5 and the way round about 204, so a quarter of the turn gives a dash of
  // about 51. Capping the time at total keeps the arc to one full circle when this device's clock
  // runs behind.
  const around = 2 * Math.PI * radius
  return (
    <View style={styles.clock}>
      <Svg width={size} height={size}>
        <Circle
          cx={size / 2}
          cy={size / 2}
          r={radius}
          fill="none"
          stroke={left < LOW_MS ? T.clockLow : T.clock}
          strokeWidth={3}
          strokeLinecap="round"
          strokeDasharray={[(around * Math.min(total, left)) / total, around]}
          transform={`rotate(-90 ${size / 2} ${size / 2})`}
        />
      </Svg>
    </View>
  )
}

/**
 * The mark of the microphone has the same size.
 */
const DEALER = 18

/**
 * The styles of a bid are laid over each other in an array, and the later ones win. That is why
 * bidOver, bidBeside and bidBefore set bottom to undefined: they have to drop the bottom of the
 * style before them when they place the bid by its top.
 */
const styles = StyleSheet.create({
  seat: {position: 'absolute'},
  halo: {position: 'absolute', left: -4, top: -4, borderWidth: 3, pointerEvents: 'none'},
  clock: {position: 'absolute', left: -4, top: -4, pointerEvents: 'none'},
  plate: {
    position: 'absolute',
    height: 20,
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: T.glassDeep,
    pointerEvents: 'none',
  },
  under: {alignSelf: 'center', bottom: -16},
  beside: {left: '100%', marginLeft: 6, bottom: 2},
  above: {left: -8, top: -26},
  name: {fontSize: FONT.micro, lineHeight: 15, fontWeight: '700', textAlign: 'center'},
  dealer: {
    position: 'absolute',
    left: -5,
    top: -5,
    width: DEALER,
    height: DEALER,
    borderRadius: cap(DEALER),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: T.gold,
  },
  dealerWord: {color: T.ink, fontSize: FONT.tag, lineHeight: 12, fontWeight: '900'},
  mic: {
    position: 'absolute',
    right: -4,
    top: -4,
    width: DEALER,
    height: DEALER,
    borderRadius: cap(DEALER),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: T.us,
  },
  bid: {
    position: 'absolute',
    minWidth: 34,
    height: 26,
    paddingHorizontal: 9,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: T.glassDeep,
    borderWidth: 1,
    borderColor: T.glassLine,
    pointerEvents: 'none',
  },
  contract: {backgroundColor: T.gold, borderColor: T.goldBright},
  bidMine: {left: '100%', marginLeft: 6, top: -8},
  bidAbove: {left: -8, top: -56},
  bidRight: {right: 4, bottom: -46},
  bidOther: {left: 4, bottom: -46},
  bidOver: {bottom: undefined, top: -46},
  bidBeside: {bottom: undefined, left: '100%', marginLeft: 4, top: -18},
  bidBefore: {bottom: undefined, right: '100%', marginRight: 4, top: -18},
  bidWord: {color: T.text, fontSize: FONT.mid, lineHeight: 18, fontWeight: '800'},
})
