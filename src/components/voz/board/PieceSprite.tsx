/*
 * Draws one piece with its shadow, its owner mark and the ring for a piece that may move, and
 * plays what a step gives it to do. Three effects write the shared values: one for the way and the
 * death, one for being held, one for the cheer. The two animated styles only read them, and turn
 * the place on the board into size, height and opacity. A step is known by seq, so its motions
 * play again only under another number.
 */
import {Image, type ImageSource} from 'expo-image'
import {memo, useEffect, useRef} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {S} from '@/lib/voz/look/look'
import {MOVABLE_RING, OWNER_DOT, OWNER_RING} from '@/lib/voz/look/marks'
import {BREATH_MS, TENSE_BREATH_MS} from '@/lib/voz/look/tension'
import type {PieceMotion} from '@/lib/voz/plan/types'
import type {SigStage, Spot} from '@/lib/voz/stage/types'
import {pieceShadowArt} from '../art'
import {CHEER, HELD} from './measures'

const inQuad = Easing.in(Easing.quad)
const outQuad = Easing.out(Easing.quad)
const inOut = Easing.inOut(Easing.quad)
const spring = Easing.out(Easing.back(3))
/**
 * Hops are measured in lift, where 1 raises a piece by half its base: with a base of 40, a step of
 * 0.34 raises it by 6.8.
 */
const FREE_HOP = 1
const STEP_HOP = 0.34

interface Props {
  stage: SigStage
  art: ImageSource | number
  /** The length of its square on the near row, and the same before the piece's kind shrinks. */
  base: number
  whole: number
  /**
   * The point of the art that stands on the spot, in fractions of the square: an x of 0.5 is the
   * middle.
   */
  foot: {x: number; y: number}
  /** Where it stands when nothing moves. */
  rest: Spot
  /** The step that is shown, and what the piece does in it. */
  seq: number
  /**
   * Their delays and lengths are in milliseconds, with delays counted from the start of the step.
   */
  motions: readonly PieceMotion[]
  held?: boolean
  /**
   * Milliseconds to wait before the cheering hop; null means no hop, while 0 hops at once.
   */
  cheer?: number | null
  cheerId?: string
  isMovable?: boolean
  isPicked?: boolean
  isTense?: boolean
  owners?: readonly number[]
  /**
   * The number of colours sets the number of parts in the mark; owners only has to be non-empty
   * and names the parts for tests.
   */
  colours?: readonly string[]
  hasDots?: boolean
}

/** One piece: it walks as a hand would walk it, hole by hole. */
export const PieceSprite = memo(function PieceSprite(props: Props) {
  const {stage, art, base, whole, foot, rest, seq, motions, held = false} = props
  const {cheer = null, cheerId, isMovable = false, isPicked = false, isTense = false} = props
  const {owners, colours, hasDots = false} = props
  const x = useSharedValue(rest.x)
  const y = useSharedValue(rest.y)
  const z = useSharedValue(0)
  const hover = useSharedValue(0)
  const hold = useSharedValue(held ? 1 : 0)
  const shrink = useSharedValue(1)
  const squash = useSharedValue(0)
  const fade = useSharedValue(1)
  // Dims the piece alone, whereas fade takes the shadow along.
  const shade = useSharedValue(1)
  const spin = useSharedValue(0)

  // What it does in a step is set in one go; nothing runs on this thread until the next one.
  const shown = useRef<{seq: number; stage: SigStage}>(undefined)
  // The ref starts undefined, so the first run counts as a new step and plays its motions.
  useEffect(() => {
    const isNew = shown.current?.seq !== seq
    const isMoved = shown.current?.stage !== stage
    shown.current = {seq, stage}
    // A fresh motions array or rest under the same seq and stage must not cut off a step that is
    // running. A piece without motions goes on, since it may have to follow a new rest.
    if (motions.length && !isNew && !isMoved) return
    // On a stage that has changed meanwhile it stands where the step leads.
    const places = isNew ? motions.filter(({path}) => path.length > 0) : []
    const [first] = places
    // z, hold and squash are left out because the effects below own them; a reset here would break
    // off a cheer or a landing.
    for (const value of [x, y, hover, shrink, fade, shade, spin]) cancelAnimation(value)
    const start = first?.path[0] ?? rest
    x.set(start.x)
    y.set(start.y)
    hover.set(0)
    shrink.set(1)
    fade.set(1)
    shade.set(1)
    spin.set(0)
    if (first) {
      // The three sequences run apart and keep together only by equal timing. A path of 4 holes
      // with length 600 gives three moves of 200 ms in along, and in hops three pairs of 100 up
      // and 100 down.
      x.set(along(places, ({x}) => x))
      y.set(along(places, ({y}) => y))
      hover.set(hops(places))
    }
    const death = motions.find(({kind}) => kind === 'die')
    // The stage changed during a step in which the piece dies: it is gone at once and does not die
    // a second time.
    if (death && !isNew) fade.set(0)
    else if (death) {
      const {delay, length: duration} = death
      shrink.set(withDelay(delay, withTiming(0.55, {duration, easing: inQuad})))
      shade.set(withDelay(delay, withTiming(0.35, {duration, easing: inQuad})))
      // Fading takes only the second half: with a length of 400 the piece shrinks and turns from
      // the start, and begins to vanish after 200.
      fade.set(withDelay(delay + duration * 0.5, withTiming(0, {duration: duration * 0.5})))
      spin.set(withDelay(delay, withTiming(24, {duration, easing: inQuad})))
    }
  }, [seq, stage, motions, rest, x, y, hover, shrink, fade, shade, spin])

  // The last one listed decides, so a lift followed by a settle counts as a settle.
  const cue = motions.findLast(({kind}) => ['lift', 'settle', 'die'].includes(kind))
  useEffect(() => {
    if (held) {
      // Without a lift in this step the piece is simply in the hand, at full height and with no
      // animation.
      const lifts = cue?.kind === 'lift'
      hold.set(lifts ? withDelay(cue.delay, withTiming(1, {duration: 260, easing: outQuad})) : 1)
    } else if (cue?.kind === 'settle') {
      hold.set(withDelay(cue.delay, withTiming(0, {duration: 320, easing: inQuad})))
      // The squash starts 20 ms before the 320 ms of settling are over, so that the piece gives as
      // it touches down.
      land(squash, cue.delay + 300)
    } else if (cue?.kind !== 'die') {
      // A dying piece does not come here: hold keeps its value, and a piece that was held dies at
      // that height.
      hold.set(0)
    }
  }, [held, cue, hold, squash])

  const cheered = useRef<string>(undefined)
  useEffect(() => {
    // The effect also runs when only the delay changes, so the id is remembered and each cheer
    // hops once.
    if (cheer === null || !cheerId || cheered.current === cheerId) return
    cheered.current = cheerId
    const {height, rise, fall} = CHEER
    const up = withTiming(height, {duration: rise, easing: outQuad})
    z.set(withDelay(cheer, withSequence(up, withTiming(0, {duration: fall, easing: inQuad}))))
    // With a cheer of 100, a rise of 200 and a fall of 300, the squash starts at 570, just before
    // the landing at 600.
    land(squash, cheer + rise + 0.9 * fall)
  }, [cheer, cheerId, z, squash])

  const {cmNear, cmFar} = stage
  // Taken out as plain numbers, so that the animated styles capture these and not the whole stage.
  const nearY = cmNear.y
  const nearCm = cmNear.cm
  const farY = cmFar.y
  const farCm = cmFar.cm
  const hopH = 0.5 * base
  const style = useAnimatedStyle(() => {
    // k is 0 on the far row and 1 on the near one, and the size between them follows in a straight
    // line. With far y 100 and cm 6, near y 300 and cm 10, a piece at y 200 has cm 8 and is drawn
    // at 0.8 of its size. The two rows must differ in y, or this divides by zero.
    const k = (y.get() - farY) / (nearY - farY)
    const cm = farCm + (nearCm - farCm) * k
    const lift = z.get() + hover.get() + HELD.rise * hold.get()
    const scale = (cm / nearCm) * (1 + 0.14 * lift) * shrink.get()
    // At a squash of 0.8 the piece is 1.096 times as wide and 0.872 times as high. The
    // translations below use these same scales, which keeps the foot on its spot while the art
    // changes shape.
    const scaleX = scale * (1 + 0.12 * squash.get())
    const scaleY = scale * (1 - 0.16 * squash.get())
    return {
      opacity: fade.get() * shade.get() * (1 - (1 - HELD.alpha) * hold.get()),
      transform: [
        {translateX: x.get() - base / 2 - scaleX * (foot.x - 0.5) * base},
        {translateY: y.get() - base / 2 - scaleY * (foot.y - 0.5) * base - lift * hopH},
        {scaleX},
        {scaleY},
        {rotate: `${spin.get() + HELD.tilt * hold.get()}deg`},
      ],
    }
  })
  // The shadow stays on the sand while the piece is in the air.
  const shadow = useAnimatedStyle(() => {
    const k = (y.get() - farY) / (nearY - farY)
    const scale = (farCm + (nearCm - farCm) * k) / nearCm
    // Lift only shrinks and pales the shadow and never shifts it. Both effects stop at a lift of
    // 1, with opacity at 0.55 and scale at 0.82 of the full values.
    const lift = z.get() + hover.get() + HELD.rise * hold.get()
    return {
      opacity: (1 - 0.45 * Math.min(1, lift)) * fade.get(),
      transform: [
        {translateX: x.get() - base * 0.425},
        {translateY: y.get() - base * 0.1875},
        {scale: scale * (1 - 0.18 * Math.min(1, lift)) * shrink.get()},
      ],
    }
  })
  return (
    <>
      <Animated.View style={[styles.box, {width: base, height: base * 0.375}, shadow]}>
        <Image source={pieceShadowArt} transition={null} style={StyleSheet.absoluteFill} />
      </Animated.View>
      {(isMovable || isPicked) && <Ring spot={rest} isPicked={isPicked} isTense={isTense} />}
      <Animated.View style={[styles.box, {width: base, height: base}, style]}>
        {owners && colours && owners.length > 0 && (
          <OwnerMark
            owners={owners}
            colours={colours}
            base={base}
            whole={whole}
            foot={foot}
            dot={hasDots}
          />
        )}
        <Image source={art} contentFit="fill" transition={null} style={StyleSheet.absoluteFill} />
      </Animated.View>
    </>
  )
})

/** A value that follows the piece's way, hole by hole. */
function along(places: readonly PieceMotion[], of: (spot: Spot) => number) {
  // The time up to which the sequence is filled. Parts of a sequence follow each other, so only
  // the gap is waited for: a motion at 100 with length 300 and another at 500 give waits of 100
  // and 100. A motion that overlaps the one before starts as soon as that one ends.
  let now = 0
  const steps = places.flatMap(({kind, delay, length, path}) => {
    const duration = length / Math.max(1, path.length - 1)
    const easing = kind === 'walk' ? inOut : outQuad
    const wait = Math.max(0, delay - now)
    now = Math.max(now, delay) + length
    // The first hole is skipped, because the effect has already put the piece there; only the
    // first move carries the wait.
    return path
      .slice(1)
      .map((spot, at) => later(at === 0 ? wait : 0, withTiming(of(spot), {duration, easing})))
  })
  return withSequence(...steps)
}

/** A piece is taken up from each hole and set down in the next. */
function hops(places: readonly PieceMotion[]) {
  let now = 0
  const steps = places.flatMap(({kind, delay, length, path}) => {
    const holes = Math.max(1, path.length - 1)
    const duration = length / holes / 2
    // Other kinds get no height but still fill their time, so that later hops stay level with the
    // way.
    const height = {free: FREE_HOP, walk: STEP_HOP}[kind as string] ?? 0
    const wait = Math.max(0, delay - now)
    now = Math.max(now, delay) + length
    return Array.from({length: holes}, (_, at) => [
      later(at === 0 ? wait : 0, withTiming(height, {duration, easing: outQuad})),
      withTiming(0, {duration, easing: inQuad}),
    ]).flat()
  })
  return withSequence(...steps)
}

/**
 * Reanimated types an animation as the value it animates, hence the number.
 */
const later = (delay: number, motion: number) => (delay > 0 ? withDelay(delay, motion) : motion)

/** A piece gives a little as it touches the sand. */
function land(squash: SharedValue<number>, delay: number) {
  const down = withTiming(0.8, {duration: 40})
  // The spring shoots past 0, so the squash is negative for a moment and the piece stretches a
  // little before it rests.
  squash.set(withDelay(delay, withSequence(down, withTiming(0, {duration: 220, easing: spring}))))
}

/** Around a piece that may move. */
function Ring({spot, isPicked, isTense}: {spot: Spot; isPicked: boolean; isTense: boolean}) {
  const breath = useSharedValue(0)
  useEffect(() => {
    const duration = isTense ? TENSE_BREATH_MS : BREATH_MS
    breath.set(0)
    breath.set(withRepeat(withTiming(1, {duration, easing: inOut}), -1, true))
    return () => cancelAnimation(breath)
  }, [isTense, breath])
  // The ring of a picked piece stands still at 1.1 although breath runs on beneath it.
  const style = useAnimatedStyle(() => ({
    opacity: isPicked ? 1 : 0.55 + 0.45 * breath.get(),
    transform: [{scale: isPicked ? 1.1 : 1 + (MOVABLE_RING.breath - 1) * breath.get()}],
  }))
  const width = MOVABLE_RING.w * spot.cm
  const height = MOVABLE_RING.h * spot.cm
  return (
    <Animated.View
      style={[
        styles.ring,
        {left: spot.x - width / 2, top: spot.y - height / 2, width, height},
        isPicked && {backgroundColor: S.ringSoft},
        style,
      ]}
    />
  )
}

interface OwnerProps {
  owners: readonly number[]
  colours: readonly string[]
  base: number
  whole: number
  foot: {x: number; y: number}
  dot: boolean
}

/** Whose it is. Where several share it, each has an equal part of the mark. */
function OwnerMark({owners, colours, base, whole, foot, dot}: OwnerProps) {
  // The dot is sized by whole, so it does not shrink with the piece's kind; the ring follows base.
  const width = dot ? OWNER_DOT.size * whole : OWNER_RING.w * base
  const height = dot ? width : OWNER_RING.h * base
  // The ring is centred halfway between the foot and the lower edge of the square: a foot.y of 0.8
  // gives 0.9 of base.
  const middle = dot ? OWNER_DOT.y * base : ((foot.y + 1) / 2) * base
  // Every part is a window onto one full mark. With a width of 30 and three colours, the second
  // window starts at 10 and its mark is moved back by 10, so that the parts join into a single
  // outline.
  const slice = width / colours.length
  const line = Math.max(1.5, OWNER_RING.line * base)
  return (
    <View style={[styles.mark, {left: foot.x * base - width / 2, top: middle - height / 2}]}>
      {colours.map((colour, at) => (
        <View
          key={at}
          testID={`sigPieceOwner${dot ? 'Dot' : ''}-${owners[at] ?? at}`}
          style={{position: 'absolute', left: at * slice, width: slice, height, overflow: 'hidden'}}
        >
          <View
            style={[
              {position: 'absolute', left: -at * slice, width, height, borderRadius: height / 2},
              dot ? {backgroundColor: colour} : {borderWidth: line, borderColor: colour},
            ]}
          />
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  box: {position: 'absolute', left: 0, top: 0, pointerEvents: 'none'},
  ring: {
    position: 'absolute',
    borderWidth: 2.5,
    borderRadius: '50%',
    borderColor: S.ring,
    pointerEvents: 'none',
  },
  mark: {position: 'absolute', pointerEvents: 'none'},
})
