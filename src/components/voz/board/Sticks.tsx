import {Image, type ImageSource} from 'expo-image'
import {useLayoutEffect, useRef, useState} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {S, SFONT, SMS, scap} from '@/lib/voz/look/look'
import type {SigPlan} from '@/lib/voz/plan/types'
import {countChipBox} from '@/lib/voz/stage/throw/beside'
import {bundlePoses, inviteLift} from '@/lib/voz/stage/throw/bundle'
import {flightOf, flyAt, GATHER, strikeAt} from '@/lib/voz/stage/throw/clock'
import {touchOf} from '@/lib/voz/stage/throw/cues'
import type {StickCue} from '@/lib/voz/stage/throw/types'
import type {Box, Pose, SigStage} from '@/lib/voz/stage/types'
import {stickShadowArt} from '../art'

const HAND_MS = 260
const SLIDE_MS = 220
const COUNTED_MS = 260
const INVITE = 0.06
/** Everything lies where it fell. */
const LONG_AGO = 1e9

interface Props {
  stage: SigStage
  plan: SigPlan | undefined
  /** They are in the hand, ready to be thrown. */
  isHeld: boolean
  art: {bare: ImageSource | number; painted: ImageSource | number}
  /** Where the sticks of the last throw lie when nobody saw them fall; `seq`: the step that threw them. */
  lie: (seq?: number) => readonly StickCue[] | undefined
}

/** The last throw, and the one before it where the hand takes its sticks up from the sand. */
interface Lay {
  seq?: number
  cues?: readonly StickCue[]
  from?: readonly StickCue[]
  isHeld: boolean
}

/** The eight sticks: in the hand, in the air, and on the sand. One clock moves them all. */
export function Sticks({stage, plan, isHeld, art, lie}: Props) {
  const time = useSharedValue(LONG_AGO)
  const shown = useSharedValue(-1)
  const hand = useSharedValue(isHeld ? 1 : 0)
  const thrown = plan?.sticks
  const seq = thrown ? plan!.seq : -1
  const [lay, setLay] = useState<Lay>(() => ({cues: lie(), isHeld}))
  const [bundle, setBundle] = useState(() => bundlePoses(stage))
  const [seen, setSeen] = useState(stage)
  if (seen !== stage) {
    setSeen(stage)
    setBundle(bundlePoses(stage))
    setLay({...lay, cues: thrown?.cues ?? lie(lay.seq), from: undefined})
  } else if (thrown && lay.seq !== seq) {
    setLay({seq, cues: thrown.cues, from: lay.isHeld ? undefined : lay.cues, isHeld: false})
  } else if (isHeld && !lay.isHeld) setLay({...lay, isHeld})
  const cues = thrown?.cues ?? lay.cues

  const ways = bundle.map((held, i) => wayOf(stage, held, cues?.[i], lay.from?.[i]))
  const flown = useSharedValue(ways)
  const started = useRef(-1)
  // A throw changes values and no views: it begins in the frame of the touch, on any phone.
  useLayoutEffect(() => {
    flown.set(ways)
    // In a window that changes its size they only lie elsewhere.
    if (started.current === seq) return
    started.current = seq
    cancelAnimation(time)
    shown.set(seq)
    if (!thrown) return time.set(LONG_AGO)
    const {settled, call} = thrown.clock
    const duration = Math.max(settled, call) + COUNTED_MS
    time.set(0)
    time.set(
      settled === 0
        ? LONG_AGO
        : withDelay(thrown.delay, withTiming(duration, {duration, easing: Easing.linear})),
    )
  }, [ways, thrown, seq, flown, time, shown])

  useLayoutEffect(() => {
    hand.set(isHeld ? withTiming(1, {duration: HAND_MS}) : 0)
  }, [isHeld, hand])

  const {len, thick} = stage.stick
  return (
    <>
      {bundle.map((_, i) => (
        <Stick
          key={i}
          i={i}
          len={len}
          thick={thick}
          flown={flown}
          time={time}
          hand={hand}
          art={art}
        />
      ))}
      {thrown && <Count stage={stage} plan={plan!} time={time} shown={shown} />}
    </>
  )
}

/** Everything that a stick's way depends on. */
interface Way {
  from: Pose | undefined
  wasBare: boolean
  held: Pose
  touch: {x: number; y: number}
  to: Pose
  flies: boolean
  isBare: boolean
  flight: number
  flown: number
  arc: number
  strike: number
  turns: number
  skid: number
  countAt: number | null
  /** How high it flies, in points, and how far the hand holds it up. */
  lift: number
  rise: number
}

function wayOf(
  stage: SigStage,
  held: Pose,
  cue: StickCue | undefined,
  /** Where it lay before this throw. */
  from: StickCue | undefined,
): Way {
  const to = cue?.to ?? held
  const {order = 0, arc = 0, strike = 0, lift = 0, turns = 1, skid = 0, countAt = null} = cue ?? {}
  return {
    from: from?.to,
    wasBare: from?.bare ?? false,
    held,
    to,
    touch: touchOf(held, to),
    flies: cue?.shown ?? false,
    isBare: cue?.bare ?? false,
    flight: flyAt(order),
    flown: flightOf(order),
    arc,
    strike,
    turns,
    skid,
    countAt,
    lift,
    rise: INVITE * inviteLift(stage),
  }
}

/** Where it is: on the ground, above it, how it lies, and which face shows. */
function poseAt(way: Way, now: number) {
  'worklet'
  const {held, touch, to, flies, isBare, flight, flown, arc, strike, turns, skid, countAt} = way
  const {from, wasBare} = way
  const inHand = {x: held.x, y: held.y, z: 0, rot: held.rot, flip: -1, count: 0}
  if (from && now < GATHER) {
    const left = (1 - now / GATHER) ** 2
    return {
      ...inHand,
      x: held.x + (from.x - held.x) * left,
      y: held.y + (from.y - held.y) * left,
      rot: held.rot + (from.rot - held.rot) * left,
      flip: wasBare && left > 0.5 ? 1 : -1,
    }
  }
  if (!flies) return inHand
  if (now < flight) {
    // The hand rises, and strikes.
    const up = Math.min(1, Math.max(0, (now - strikeAt + SMS.lift) / SMS.lift))
    return {...inHand, z: strike * up * (2 - up), rot: held.rot - 4 * up}
  }
  const lands = flight + flown
  if (now < lands) {
    const t = (now - flight) / flown
    const out = 1 - (1 - t) ** 2
    const z =
      t < 0.4
        ? strike + (arc - strike) * (1 - (1 - t / 0.4) ** 2)
        : arc * (1 - ((t - 0.4) / 0.6) ** 2)
    const start = held.rot - 4
    // Whole turns show the face that it had; half a turn more shows the other.
    const half = isBare ? 0.5 : 0
    return {
      x: held.x + (touch.x - held.x) * out,
      y: held.y + (touch.y - held.y) * out,
      z: Math.max(0, z),
      rot: start + (to.rot + skid - start) * (1 - (1 - t) ** 3),
      flip: -Math.cos(2 * Math.PI * (turns + half) * t),
      count: 0,
    }
  }
  const slid = Math.min(1, (now - lands) / SLIDE_MS)
  const out = 1 - (1 - slid) ** 3
  const counted = countAt === null ? 1 : Math.min(1, Math.max(0, (now - countAt) / COUNTED_MS))
  return {
    x: touch.x + (to.x - touch.x) * out,
    y: touch.y + (to.y - touch.y) * out,
    z: 0.08 * arc * Math.sin(Math.PI * slid),
    rot: to.rot + skid * (1 - out),
    flip: isBare ? 1 : -1,
    count: Math.sin(Math.PI * counted),
  }
}

/** Between where it lies and the hand that takes it up. */
function placedAt(way: Way, now: number, hand: number) {
  'worklet'
  const lies = poseAt(way, now)
  if (hand === 0) return lies
  const {held, rise} = way
  return {
    x: lies.x + (held.x - lies.x) * hand,
    y: lies.y + (held.y - rise - lies.y) * hand,
    rot: lies.rot + (held.rot - lies.rot) * hand,
    flip: hand > 0.5 ? -1 : lies.flip,
    z: lies.z + 0.12 * Math.sin(Math.PI * hand),
    count: lies.count,
  }
}

interface StickProps {
  i: number
  len: number
  thick: number
  flown: SharedValue<Way[]>
  time: SharedValue<number>
  hand: SharedValue<number>
  art: Props['art']
}

function Stick({i, len, thick, flown, time, hand, art}: StickProps) {
  const style = useAnimatedStyle(() => {
    const way = flown.get()[i]
    const {x, y, z, rot, flip, count} = placedAt(way, time.get(), hand.get())
    const scale = 1 + 0.3 * z + 0.1 * count
    return {
      transform: [
        {translateX: x - len / 2},
        {translateY: y - thick / 2 - z * way.lift - count * thick * 0.5},
        {rotate: `${rot}deg`},
        {scaleX: scale},
        {scaleY: scale * Math.max(0.2, Math.abs(flip))},
      ],
    }
  })
  const shadow = useAnimatedStyle(() => {
    const way = flown.get()[i]
    const {x, y, z, rot} = placedAt(way, time.get(), hand.get())
    return {
      opacity: 0.62 - 0.36 * Math.min(1, z),
      transform: [
        {translateX: x - len / 2},
        {translateY: y - thick / 2 + 0.4 * thick + 0.12 * z * way.lift},
        {rotate: `${rot}deg`},
        {scale: 1 + 0.25 * z},
      ],
    }
  })
  const bare = useAnimatedStyle(() => ({
    opacity: placedAt(flown.get()[i], time.get(), hand.get()).flip > 0 ? 1 : 0,
  }))
  const glow = useAnimatedStyle(() => ({
    opacity: 0.5 * placedAt(flown.get()[i], time.get(), hand.get()).count,
  }))
  const size = {width: len, height: thick}
  return (
    <>
      <Animated.View style={[styles.stick, size, shadow]}>
        <Image
          source={stickShadowArt}
          contentFit="fill"
          transition={null}
          style={{position: 'absolute', inset: -0.8 * thick}}
        />
      </Animated.View>
      <Animated.View testID="sigStick" style={[styles.stick, size, style]}>
        <Image source={art.painted} contentFit="fill" transition={null} style={size} />
        <Animated.View style={[StyleSheet.absoluteFill, bare]}>
          <Image source={art.bare} contentFit="fill" transition={null} style={size} />
        </Animated.View>
        <Animated.View
          style={[StyleSheet.absoluteFill, styles.glow, {borderRadius: thick / 2}, glow]}
        />
      </Animated.View>
    </>
  )
}

interface CountProps {
  stage: SigStage
  plan: SigPlan
  time: SharedValue<number>
  shown: SharedValue<number>
}

/** The bare sticks are counted aloud, one by one, where no stick lies. */
function Count({stage, plan, time, shown}: CountProps) {
  const {clock} = plan.sticks!
  const box = countChipBox(stage)
  if (!box) return null
  return (
    <>
      {Array.from({length: clock.bare}, (_, k) => (
        <Counted
          key={k}
          time={time}
          shown={shown}
          seq={plan.seq}
          number={k + 1}
          from={clock.countAt(k)}
          until={k + 1 < clock.bare ? clock.countAt(k + 1) : clock.call}
          box={box}
        />
      ))}
    </>
  )
}

interface CountedProps {
  time: SharedValue<number>
  shown: SharedValue<number>
  seq: number
  number: number
  from: number
  until: number
  box: Box
}

function Counted({time, shown, seq, number, from, until, box}: CountedProps) {
  const style = useAnimatedStyle(() => {
    const now = shown.get() === seq ? time.get() : -1
    const age = Math.min(1, Math.max(0, (now - from) / 90))
    return {
      opacity: now >= from && now < until ? 1 : 0,
      transform: [{scale: 0.7 + 0.3 * age}],
    }
  })
  // A little larger than the pile that it hides meanwhile.
  const width = box.w + 8
  const height = box.h + 4
  const place = {left: box.x - 4, top: box.y - 2, width, height, borderRadius: scap(height)}
  return (
    <Animated.View aria-hidden style={[styles.count, place, style]}>
      <Text allowFontScaling={false} style={[styles.countWord, a.tabular]}>
        {number}
      </Text>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  stick: {position: 'absolute', left: 0, top: 0, pointerEvents: 'none'},
  glow: {backgroundColor: S.goldBright},
  // Over the pile of taken pieces, whose place it has meanwhile.
  count: {
    position: 'absolute',
    zIndex: 1,
    pointerEvents: 'none',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: S.duskDeep,
  },
  countWord: {color: S.goldBright, fontSize: SFONT.title, lineHeight: 24, fontWeight: '800'},
})
