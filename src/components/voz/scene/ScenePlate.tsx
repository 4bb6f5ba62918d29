/*
 * Lays the pictures of a figure over a painted scene and plays its part in the step that is shown.
 * A new plan is turned into takes, which are clips of the body, and looks, which are faces, both
 * with their starting times. These two lists restart one clock, and the mounted patches ask
 * `takeAt` and `lookAt` what is due at its time and set their own opacity, without a new drawing
 * by React. A blink fills the time in which neither shows, and the darkening edge runs apart from
 * all this.
 */
import {Image} from 'expo-image'
import {useEffect, useId, useState} from 'react'
import {StyleSheet, View, type ViewStyle} from 'react-native'
import Animated, {
  type AnimatedStyle,
  cancelAnimation,
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import Svg, {Defs, RadialGradient, Rect, Stop} from 'react-native-svg'
import type {Team} from '@/lib/voz/engine/types'
import {SCENE_TENSE, stopInk} from '@/lib/voz/look/scene-look'
import {cuesOf, type FigureAction, type FigureFace, type FigureLook} from '@/lib/voz/plan/cues'
import type {SigPlan} from '@/lib/voz/plan/types'
import type {SigStage} from '@/lib/voz/stage/types'
import {useA11y} from '@/state/device/a11y'
import {
  BLINK_EVERY_MS,
  figureLength,
  lookAt,
  type ScenePatch,
  type Take,
  takeAt,
  takesOf,
} from './figure'
import {figure, plateArt} from './painted'
import {useIsStill} from './useIsStill'
import {useTension} from './useTension'

/** For whom the figure sits there. */
export interface SceneFigure {
  team: Team
  isFigureSeat: (seat: number) => boolean
  /** The side of a piece before the step that is shown: who has just died is on none any more. */
  teamOfPiece: (piece: number) => Team | undefined
}

interface Props extends SceneFigure {
  stage: SigStage
  plan?: SigPlan
  tense: boolean
  /** The picture stands. */
  onShown?: () => void
}

/**
 * What was worked out for one plan, kept with that plan so that a change of plan can be noticed.
 */
interface Step {
  plan?: SigPlan
  takes: Take[]
  looks: FigureLook[]
}

/**
 * Lives outside the component so that its empty lists remain the same objects, and effects that
 * depend on them do not start over. Without a plan at first, both sides of the comparison below
 * are undefined and this stays the step.
 */
const NOTHING: Step = {takes: [], looks: []}
const ACTIONS = Object.keys(figure.actions) as FigureAction[]
const LOOKS = Object.keys(figure.faces) as FigureFace[]

/** The painted scene: whoever sits across throws, moves, cheers and sulks with the match. */
export function ScenePlate(props: Props) {
  const {stage, plan, tense, team, isFigureSeat, teamOfPiece, onShown} = props
  const {reduceMotionEnabled} = useA11y()
  // An x above 0 means room beside the picture, which two mirrored copies fill with one pixel of
  // overlap. With x = 100 and w = 400 they start at -299 and 499: the left one ends at 101, and
  // the picture, drawn later, covers both joints.
  const {x, y, w, h} = stage.img
  // Worked out once a step: later drawings may bring new functions, and the clock would begin anew.
  const [step, setStep] = useState<Step>(NOTHING)
  // Setting state while drawing makes React draw again at once, before the children see the old
  // lists, and the stored plan ends the round. Plans are compared by identity, so an equal plan
  // built anew starts the figure over.
  if (step.plan !== plan) {
    const {cues, looks} = plan
      ? cuesOf(figure, plan, teamOfPiece, team, isFigureSeat)
      : {cues: [], looks: []}
    // With reduced motion the body stays at rest, but the looks still come and go.
    setStep({plan, looks, takes: reduceMotionEnabled ? [] : takesOf(cues, figure)})
  }
  const {takes, looks} = step
  const now = useClock(takes, looks)
  const blink = useBlink(takes, looks, !useIsStill())
  // The lids are painted for the face at rest, so a take or look that shows even faintly hides
  // them.
  const blinking = useAnimatedStyle(() => {
    const busy = takeAt(takes, now.get()) ?? lookAt(looks, now.get())
    return {opacity: busy ? 0 : blink.get()}
  })
  return (
    <View testID="sigScene" style={styles.layer}>
      {/* In a low box the sand goes on at both sides, a little below the picture: no seam is seen. */}
      {x > 0 &&
        [x - w + 1, x + w - 1].map(left => (
          <Image
            key={left}
            source={plateArt}
            contentFit="fill"
            cachePolicy="memory-disk"
            style={[styles.turned, {left, top: y, width: w, height: h}]}
          />
        ))}
      <Image
        source={plateArt}
        contentFit="fill"
        cachePolicy="memory-disk"
        onLoad={onShown}
        style={{position: 'absolute', left: x, top: y, width: w, height: h}}
      />
      <Patch stage={stage} patch={figure.blink} cell={0} style={blinking} />
      {LOOKS.map(face => (
        <Look key={face} stage={stage} face={face} takes={takes} looks={looks} now={now} />
      ))}
      {ACTIONS.flatMap(action =>
        figure.actions[action].patch.cells.map((source, cell) => (
          <Frame key={source} stage={stage} action={action} cell={cell} takes={takes} now={now} />
        )),
      )}
      <TenseEdge stage={stage} tension={useTension(tense)} />
    </View>
  )
}

/** Milliseconds since the step began to show. It runs apart from the script, in one go. */
function useClock(takes: readonly Take[], looks: readonly FigureLook[]) {
  const now = useSharedValue(0)
  useEffect(() => {
    const duration = figureLength(takes, looks)
    // Back to zero first, or the time of the last step would be read against the new lists.
    now.set(0)
    // With nothing to play the clock rests at 0.
    if (!duration) return
    // Target and duration are the same number and the pace is even, so the value is the time in
    // milliseconds: 1000 after one second. Any other easing would shift the moments that `takeAt`
    // and `lookAt` work out.
    const easing = Easing.linear
    // By default Reanimated jumps to the target when the device asks for reduced motion. The
    // looks, which are kept in that case, would then be over before they were seen.
    now.set(withTiming(duration, {duration, easing, reduceMotion: ReduceMotion.Never}))
    return () => cancelAnimation(now)
  }, [takes, looks, now])
  return now
}

/** 1 for a moment now and then, while nothing else happens. */
function useBlink(takes: readonly Take[], looks: readonly FigureLook[], isOn: boolean) {
  const blink = useSharedValue(0)
  useEffect(() => {
    blink.set(0)
    if (!isOn) return
    // The first blink waits for the whole step to end and then one more interval. This delay
    // stands outside the repeat, so it counts once.
    const wait = figureLength(takes, looks) + BLINK_EVERY_MS
    // One round takes 50 + 90 + 60 + 9000 + 1 = 9201 ms: shut, stay shut, open, rest. The last
    // timing goes from 0 to 0 and is there to carry the long delay inside the repeat.
    const shut = withSequence(
      withTiming(1, {duration: 50}),
      withDelay(90, withTiming(0, {duration: 60})),
      withDelay(BLINK_EVERY_MS, withTiming(0, {duration: 1})),
    )
    blink.set(withDelay(wait, withRepeat(shut, -1)))
    // The repeat has no end of its own, so it has to be stopped here when the step changes or the
    // view goes.
    return () => cancelAnimation(blink)
  }, [takes, looks, isOn, blink])
  return blink
}

interface Shown {
  stage: SigStage
  takes: readonly Take[]
  now: SharedValue<number>
}

function Frame({stage, action, cell, takes, now}: Shown & {action: FigureAction; cell: number}) {
  const {patch} = figure.actions[action]
  const last = patch.cells.length - 1
  const style = useAnimatedStyle(() => {
    // `takeAt` gives one picture of one take, so at most one frame shows and pictures follow each
    // other without blending. For a throw of 6 pictures at 110 ms, age 250 gives cell 2, and at
    // age 800 cell 5 is half gone: (660 + 280 - 800) / 280 = 0.5.
    const take = takeAt(takes, now.get())
    const isMine = take?.action === action && Math.min(take.cell, last) === cell
    return {opacity: isMine ? take.shown : 0}
  })
  return <Patch stage={stage} patch={patch} cell={cell} style={style} />
}

/**
 * Two nested views, because their opacities multiply: the inner one fades the face with its look,
 * the outer one fades it against the body's clip.
 */
function Look(props: Shown & {face: FigureFace; looks: readonly FigureLook[]}) {
  const {stage, face, takes, looks, now} = props
  const style = useAnimatedStyle(() => {
    const look = lookAt(looks, now.get())
    // A look lasts 280 + 2200 + 280 = 2760 ms. Only the latest look that has begun counts, so an
    // earlier face goes out when the next one starts.
    return {opacity: look?.face === face ? look.shown : 0}
  })
  // A face belongs to the body at rest: it gives way while he moves.
  const still = useAnimatedStyle(() => ({opacity: 1 - (takeAt(takes, now.get())?.shown ?? 0)}))
  return (
    <Animated.View style={[styles.layer, still]}>
      <Patch stage={stage} patch={figure.faces[face]} cell={0} style={style} />
    </Animated.View>
  )
}

interface PatchProps {
  stage: SigStage
  patch: ScenePatch
  /**
   * An index into the patch's pictures; one outside the list falls back to the first.
   */
  cell: number
  style: AnimatedStyle<ViewStyle>
}

function Patch({stage: {img}, patch: {x, y, w, h, cells}, cell, style}: PatchProps) {
  // Patches are given in fractions of the picture, not of the window. With the picture at x = 100
  // and 400 wide, a patch at 0.25 starts at 200, so it stays on the figure at any size.
  const place = {
    left: img.x + x * img.w,
    top: img.y + y * img.h,
    width: w * img.w,
    height: h * img.h,
  }
  return (
    <Animated.View testID="sigScenePatch" style={[styles.patch, place, style]}>
      <Image
        source={cells[cell] ?? cells[0]}
        contentFit="fill"
        cachePolicy="memory-disk"
        transition={0}
        recyclingKey="sigFrame"
        style={StyleSheet.absoluteFill}
      />
    </Animated.View>
  )
}

function TenseEdge({stage: {w, h}, tension}: {stage: SigStage; tension: SharedValue<number>}) {
  const name = `scene-tense-${useId()}`
  // The radius is in fractions of the box, whose corners lie about 0.707 from the middle. At 0.72
  // the full shade falls just past the corners, while the middle of a side is at 0.5 / 0.72, about
  // 0.69 of the way.
  const {from, vignette} = SCENE_TENSE
  const style = useAnimatedStyle(() => ({opacity: tension.get()}))
  return (
    <Animated.View testID="sigSceneTense" style={[styles.layer, style]}>
      <Svg width={w} height={h}>
        <Defs>
          <RadialGradient id={name} cx={0.5} cy={0.5} r={0.72}>
            <Stop offset={from} {...stopInk(vignette, 0)} />
            <Stop offset={1} {...stopInk(vignette)} />
          </RadialGradient>
        </Defs>
        <Rect width={w} height={h} fill={`url(#${name})`} />
      </Svg>
    </Animated.View>
  )
}

/**
 * `turned` mirrors a picture about its own middle, so `left` still means its left edge.
 */
const styles = StyleSheet.create({
  layer: {...StyleSheet.absoluteFill, pointerEvents: 'none'},
  turned: {position: 'absolute', transform: [{scaleX: -1}]},
  patch: {position: 'absolute', overflow: 'hidden', pointerEvents: 'none'},
})
