/*
 * Draws one seat of the board as a square box round its place on the stage, and hangs everything
 * else on that box: name, pulse, face, ring, waiting words, thinking dots, piece count, partner
 * chip and cry. The seat's look on the stage decides on which side each of these goes. Seat works
 * out from the game state what is to be seen and hands it down; nothing here keeps state of its
 * own. Positions inside the box count from its upper left corner, so negative ones reach out of
 * it.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import Animated, {FadeIn, FadeOut} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {rng} from '@/lib/games/random'
import {handsOf} from '@/lib/voz/engine/lookups'
import type {SigState} from '@/lib/voz/engine/types'
import {S, scap} from '@/lib/voz/look/look'
import {CRY} from '@/lib/voz/look/pieces'
import {TENSE_THINK_ODDS, THINK_ODDS} from '@/lib/voz/look/tension'
import {cutName} from '@/lib/voz/screen/face'
import {cryBeside, laneOf} from '@/lib/voz/stage/lane'
import {isSmall, lookOf} from '@/lib/voz/stage/lookups'
import {DEFAULT_NAME_MAX, FRAME, LANE_GAP} from '@/lib/voz/stage/measures'
import type {SeatLook, SigStage} from '@/lib/voz/stage/types'
import {waitingForSig} from '@/lib/voz/words/prompts'
import {waitingWords} from '@/lib/voz/words/touches'
import type {VozFace} from '../board/types'
import {CryBubble, OutCount, OwnerRing, RedoufChip, type SeatCry} from './chips'
import {Dots} from './Dots'
import {WAITING, waitingShort} from './fit'
import {ActivePulse, SeatFace} from './SeatFace'
import {SeatName} from './SeatName'

/** A seat's living pieces, where a side's seats have each their own. */
function ownedBy({rules, seats, pieces}: SigState, seat: number): number {
  // Zero hides the badge. A count is given only in edition 2 without sharib, and only where the
  // seat's team has at least two hands.
  if (rules.edition !== 2 || rules.sharib || handsOf(seats, seats[seat].team).length < 2) return 0
  // A piece with several owners counts for each of them, one without owners for nobody, and one
  // whose place is negative is left out.
  return pieces.filter(({at, owners}) => at >= 0 && owners?.includes(seat)).length
}

interface SeatProps {
  stage: SigStage
  state: SigState
  seat: number
  face: VozFace
  /** With whom the seat shares the next piece that it frees. */
  partner: string | undefined
  isMine: boolean
  isActive: boolean
  /**
   * Chooses which of the two odds decide whether a house player is seen to think.
   */
  tense: boolean
  /** Changes with every step: now and then a house player is seen to think. */
  beat: number
  cry: SeatCry | undefined
  onFit?: (width: number) => void
}

/** One face, with all that stands at it. */
export function Seat(props: SeatProps) {
  const {listed} = useReading()
  const {stage, state, seat, face, partner, isMine, isActive, tense, beat, cry, onFit} = props
  const {t, i18n} = useLingui()
  const {name, avatar, colour} = face
  const look = lookOf(stage, seat)
  const {size, nameMax = DEFAULT_NAME_MAX} = look
  // The children rely on this same sum of size and FRAME: the halo fills the box, and the face is
  // set in by half a FRAME on each side.
  const box = size + FRAME
  const {x, y} = stage.seats[seat]
  const small = isSmall(size)
  // The figure of a painted scene has a face of its own.
  const isPainted = !!stage.scene && stage.seatSide?.[seat] === 'far'

  const odds = tense ? TENSE_THINK_ODDS : THINK_ODDS
  // The draw is seeded by step and seat, so drawing the seat again within a step does not make the
  // dots flicker. Beat 2 at seat 3 gives seed 65; as long as there are no more than 31 seats, no
  // two pairs of beat and seat share a seed.
  const thinks = isActive && !!state.seats[seat]?.house && rng(beat * 31 + seat)() < odds
  // The viewer's own seat never shows that it waits.
  const waits = !isMine && waitingForSig(state, seat)
  const words = waits ? waitingWords(text => i18n._(text), true) : ''
  // The lane is only for the eye. The words go into the label as well, so they are still read out
  // where no lane is drawn.
  const lane = waits ? laneOf(stage, seat) : null
  const owned = ownedBy(state, seat)
  const label = listed([name, isActive && t`To play`, words])
  // Later children lie over earlier ones. The name comes before the face because a tag beside the
  // face begins behind its middle, and the face has to cover that part.
  return (
    <View
      testID={`sigSeat-${seat}`}
      style={{position: 'absolute', left: x - box / 2, top: y - box / 2, width: box, height: box}}
    >
      <SeatName
        name={cutName(name)}
        stage={stage}
        seat={seat}
        look={look}
        isActive={isActive}
        onFit={onFit}
      />
      <ActivePulse size={size} isActive={isActive} />
      <View accessible accessibilityLabel={label} style={styles.face}>
        {!isPainted && <SeatFace name={name} avatar={avatar} skin={seat} size={size} />}
      </View>
      {!isPainted && <OwnerRing size={size} box={box} colour={colour} />}
      {lane && <Waiting words={words} box={box} {...lane} />}
      {thinks && (
        <View style={styles.thinks}>
          <View style={styles.thought}>
            <Dots />
          </View>
        </View>
      )}
      {owned > 0 && (
        <View style={[styles.count, countPlace[look.name]]}>
          <OutCount count={owned} colour={colour} small={small} />
        </View>
      )}
      {partner !== undefined && (
        <View style={chipPlace(look.name, box, nameMax)}>
          <RedoufChip name={partner} room={nameMax} />
        </View>
      )}
      {cry && <Cry bubble={cry} stage={stage} seat={seat} isPushed={!!lane} />}
    </View>
  )
}

/** On the face's rim, away from its name. */
const countPlace: Record<SeatLook['name'], ViewStyle> = {
  below: {right: -7, bottom: 8},
  left: {right: -3, bottom: -3},
  right: {left: -3, bottom: -3},
}

/** The chip of a redouf lies on the face's upper rim, or under a name that stands beside the face. */
function chipPlace(name: SeatLook['name'], box: number, room: number): ViewStyle {
  const chip: ViewStyle = {position: 'absolute', width: room}
  // A room wider than the box gives a negative left, which keeps the chip centred: box 48 and room
  // 102 give -27.
  if (name === 'below') return {...chip, top: -6, left: (box - room) / 2, alignItems: 'center'}
  // The name's tag reaches 9 below the middle of the box, so the chip starts 1 below the tag.
  const under = {...chip, top: box / 2 + 10}
  return name === 'right'
    ? {...under, left: box + 2, alignItems: 'flex-start'}
    : {...under, right: box + 2, alignItems: 'flex-end'}
}

interface WaitingProps {
  words: string
  box: number
  /** Of the face. */
  side: 'left' | 'right'
  width: number
}

function Waiting({words, box, side, width}: WaitingProps) {
  // Two lines come back as one text with a line break in it, and the line count has to go to the
  // Text along with it. The font size is already fitted to the lane, which is why font scaling is
  // off below.
  const {text, fontSize, lines} = waitingShort(width, 1, words)
  // The words are set against the face: on its right they start at the left, on its left they end
  // at the right.
  const isRight = side === 'right'
  return (
    <Animated.View
      entering={FadeIn.duration(160)}
      exiting={FadeOut.duration(120)}
      testID="sigSeatWaiting"
      style={[
        styles.lane,
        {height: box, width},
        isRight ? {left: box + LANE_GAP} : {right: box + LANE_GAP},
      ]}
    >
      <Text
        aria-hidden
        importantForAccessibility="no"
        allowFontScaling={false}
        numberOfLines={lines}
        style={[
          styles.waiting,
          {fontSize, lineHeight: fontSize * WAITING.line, textAlign: isRight ? 'left' : 'right'},
        ]}
      >
        {text}
      </Text>
    </Animated.View>
  )
}

interface CryProps {
  bubble: SeatCry
  stage: SigStage
  seat: number
  /** The lane beside the face is taken. */
  isPushed: boolean
}

/**
 * Beside the only face across, and over the name where faces stand one above the other; otherwise over or
 * under the face, leaning away from the edges.
 */
function Cry({bubble, stage, seat, isPushed}: CryProps) {
  const beside = cryBeside(stage, seat, isPushed)
  const {size, name, bubble: opens = 'up', lift = 0, lean = 'center'} = lookOf(stage, seat)
  const box = size + FRAME
  // This case comes before the one beside the face, so a near seat with its name at the side has
  // its cry over the name whether or not the lane is taken.
  if (stage.seatSide[seat] === 'near' && name !== 'below') {
    // Centred on the face's height; a bubble higher than the box gets a negative top and stands
    // out equally above and below.
    const over = {top: (box - CRY.h) / 2, width: CRY.w}
    const side: ViewStyle =
      name === 'right'
        ? {left: box + 2, alignItems: 'flex-start'}
        : {right: box + 2, alignItems: 'flex-end'}
    return (
      <View style={[styles.cry, over, side]}>
        <CryBubble bubble={bubble} width={CRY.w} />
      </View>
    )
  }
  if (beside) {
    // The bubble is anchored on the side towards the face and grows away from it, at most as wide
    // as the stage allows there.
    const {side, out, maxWidth: width} = beside
    const isLeft = side === 'left'
    const place = {top: (box - CRY.h) / 2, width, alignItems: isLeft ? 'flex-end' : 'flex-start'}
    return (
      <View
        style={[styles.cry, place as ViewStyle, isLeft ? {right: box + out} : {left: box + out}]}
      >
        <CryBubble bubble={bubble} width={width} />
      </View>
    )
  }
  // Measured from the opposite side of the box, hence the whole box in the sum. With box 48, a gap
  // of 4 and no lift, bottom is 52, and the bubble's foot is 4 above the box.
  const away = box + LANE_GAP + lift
  // A lean names the way the bubble grows: leaning right, it starts at the box's left side and
  // runs on to the right, which keeps it off a left edge.
  const leans = {
    right: {left: 0, alignItems: 'flex-start'},
    left: {right: 0, alignItems: 'flex-end'},
    center: {left: (box - CRY.w) / 2, alignItems: 'center'},
  }[lean] as ViewStyle
  return (
    <View
      style={[styles.cry, {width: CRY.w}, leans, opens === 'up' ? {bottom: away} : {top: away}]}
    >
      <CryBubble bubble={bubble} width={CRY.w} />
    </View>
  )
}

const styles = StyleSheet.create({
  face: {position: 'absolute', left: FRAME / 2, top: FRAME / 2},
  lane: {position: 'absolute', top: 0, justifyContent: 'center'},
  waiting: {color: S.text, fontWeight: '600'},
  thinks: {position: 'absolute', left: 0, right: 0, top: -2, alignItems: 'center'},
  thought: {
    height: 12,
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: scap(12),
    backgroundColor: S.glassDeep,
  },
  count: {position: 'absolute'},
  cry: {position: 'absolute', zIndex: 1},
})
