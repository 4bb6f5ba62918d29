/*
 * Draws the comma-shaped marks that pieces leave in the sand. Marks with a null delay share one
 * drawing as large as the stage; a mark with a delay gets a small one, where Traced runs a value
 * from 0 to 1 and Stroke turns it into a dash offset. Both ways share commaAt, the line width and
 * the colours, so a mark does not change its look when it passes from one to the other.
 */
import {useEffect} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedProps,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import Svg, {Path} from 'react-native-svg'
import {S} from '@/lib/voz/look/look'
import type {SandMark} from '@/lib/voz/plan/types'
import {stepSpot} from '@/lib/voz/stage/spots'
import type {SigStage, Spot} from '@/lib/voz/stage/types'

const AnimatedPath = Animated.createAnimatedComponent(Path)
/**
 * The dash length in units of cm, which must not be shorter than the comma: its half circle is
 * about 1.0 and its tail about 1.04, so 2.4 covers it.
 */
const LONG = 2.4
const TRACE_MS = 380

/** A comma beside a hole: an open head, and a tail that hooks back under it. */
function commaAt({x, y, cm}: Spot, team: number): string {
  // With a cm of 10 the head has a radius of 3.2, and its centre lies 2 to the left of the hole
  // and 12.5 below it for team 0, or above it for the other.
  const r = 0.32 * cm
  const x0 = x - 0.2 * cm
  const y0 = y + (team === 0 ? 1.25 : -1.25) * cm
  return (
    `M${x0 - r} ${y0}A${r} ${r} 0 0 1 ${x0 + r} ${y0}` +
    `Q${x0 + r} ${y0 + 1.9 * r} ${x0 - 0.6 * r} ${y0 + 2.6 * r}`
  )
}

/**
 * What the pieces left in the sand. A drawing is drawn anew, whole, with each frame in which it changes: a
 * mark has one of its own while it is traced, and joins the large one afterwards.
 */
export function SandMarks({stage, marks}: {stage: SigStage; marks: readonly SandMark[]}) {
  const still = marks.filter(({delay}) => delay === null)
  return (
    <>
      <Svg style={styles.layer} width={stage.w} height={stage.h}>
        {still.map(mark => (
          <Comma key={keyOf(mark)} stage={stage} mark={mark} />
        ))}
      </Svg>
      {marks.map(
        mark => mark.delay !== null && <Traced key={keyOf(mark)} stage={stage} mark={mark} />,
      )}
    </>
  )
}

/**
 * Serves as the key in both lists, so a team may have only one mark per idx in each.
 */
const keyOf = ({team, idx}: SandMark) => `${team}-${idx}`

interface MarkProps {
  stage: SigStage
  mark: SandMark
}

function Comma({stage, mark: {team, idx}}: MarkProps) {
  const spot = stepSpot(stage, team, idx)
  const {cm} = spot
  const path = commaAt(spot, team)
  // Both strokes use this line: the lip goes first and a little aside, and the groove covers all
  // but its edge.
  const line = {fill: 'none', strokeWidth: 0.42 * cm, strokeLinecap: 'round'} as const
  return (
    <>
      <Path d={path} {...line} stroke={S.grooveLip} x={0.09 * cm} y={0.126 * cm} />
      <Path d={path} {...line} stroke={S.groove} />
    </>
  )
}

function Traced({stage, mark: {team, idx, delay}}: MarkProps) {
  const spot = stepSpot(stage, team, idx)
  const {x, y, cm} = spot
  const drawn = useSharedValue(0)
  useEffect(() => {
    const easing = Easing.out(Easing.quad)
    drawn.set(withDelay(delay ?? 0, withTiming(1, {duration: TRACE_MS, easing})))
  }, [delay, drawn])
  // The hole sits in the middle of a square 6 cm wide. The comma reaches about 2.4 cm from it,
  // stroke and lip included, so nothing is clipped for either team.
  const half = 3 * cm
  const path = commaAt({x: half, y: half, cm}, team)
  return (
    <Svg style={[styles.layer, {left: x - half, top: y - half}]} width={2 * half} height={2 * half}>
      <Stroke path={path} cm={cm} drawn={drawn} stroke={S.grooveLip} x={0.09 * cm} y={0.126 * cm} />
      <Stroke path={path} cm={cm} drawn={drawn} stroke={S.groove} />
    </Svg>
  )
}

interface StrokeProps {
  path: string
  cm: number
  drawn: SharedValue<number>
  stroke: string
  x?: number
  y?: number
}

function Stroke({path, cm, drawn, ...look}: StrokeProps) {
  const length = LONG * cm
  // With a cm of 10 the dash is 24 long. At 0 it is shifted wholly off the path; at 0.25 the
  // offset is 18 and the first 6 show.
  const props = useAnimatedProps(() => ({strokeDashoffset: length * (1 - drawn.get())}))
  return (
    <AnimatedPath
      {...look}
      animatedProps={props}
      d={path}
      fill="none"
      strokeWidth={0.42 * cm}
      strokeLinecap="round"
      strokeDasharray={[length, length]}
    />
  )
}

const styles = StyleSheet.create({
  layer: {position: 'absolute', left: 0, top: 0, pointerEvents: 'none'},
})
