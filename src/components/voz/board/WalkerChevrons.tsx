import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import type {SigPiece, SigState} from '@/lib/voz/engine/types'
import {S} from '@/lib/voz/look/look'
import type {SigPlan} from '@/lib/voz/plan/types'
import type {SigPieces} from '@/lib/voz/seats/table'
import {walkerMarkOf} from '@/lib/voz/stage/spots'
import type {SigStage} from '@/lib/voz/stage/types'
import {dashesOf, type Stroke, strokeSize, strokesOf, WALKER} from '@/lib/voz/stage/walker/lie'
import {type WalkerPlace, walkerPlaceAt} from '@/lib/voz/stage/walker/places'

interface Props {
  stage: SigStage
  state: SigState
  plan: SigPlan | undefined
  kinds: readonly [SigPieces, SigPieces]
}

const FADE_MS = 160

/** The marks of all pieces that walk the length of the board, or may be chosen to. */
export function Walkers({stage, state, plan, kinds}: Props) {
  // Finding their places takes a while: not in the match's first frame.
  const [isReady, setReady] = useState(false)
  useEffect(() => {
    const timer = setTimeout(setReady, 0, true)
    return () => clearTimeout(timer)
  }, [])
  if (!isReady || !state.rules.oct31) return null
  const withOwner = state.pieces.some(({owners}) => !!owners?.length)
  return state.pieces.map(piece => {
    const mark = walkerMarkOf(state, piece)
    if (!mark) return null
    const place = walkerPlaceAt(stage, piece.team, piece.at, kinds, withOwner)
    return <Mark key={piece.id} piece={piece} place={place} plan={plan} isOpen={mark === 'open'} />
  })
}

interface MarkProps {
  piece: SigPiece
  place: WalkerPlace
  plan: SigPlan | undefined
  isOpen: boolean
}

/** While its piece walks, the mark is away; it comes back where the piece stops. */
function Mark({piece, place, plan, isOpen}: MarkProps) {
  const walked = useSharedValue(1)
  const motion = plan?.pieces.find(([id, {kind}]) => id === piece.id && kind === 'walk')?.[1]
  const arrives = motion ? motion.delay + motion.length : undefined
  useEffect(() => {
    if (arrives === undefined) return walked.set(1)
    walked.set(0)
    walked.set(withDelay(arrives, withTiming(1, {duration: FADE_MS})))
  }, [plan?.seq, arrives, walked])
  return <WalkerChevrons place={place} walked={walked} isOpen={isOpen} />
}

interface ChevronsProps {
  place: WalkerPlace
  walked: SharedValue<number>
  /** The piece may be chosen to walk on: its mark is dashed. */
  isOpen: boolean
}

export function WalkerChevrons({place, walked, isOpen}: ChevronsProps) {
  const {cx, cy, box, angle} = place
  const alpha = isOpen ? WALKER.openAlpha : 1
  const fade = useAnimatedStyle(() => ({opacity: walked.get() * alpha}))
  return (
    <Animated.View
      testID={isOpen ? 'sigWalkerOpen' : 'sigWalker'}
      style={[
        styles.mark,
        {left: cx - box / 2, top: cy - box / 2, width: box, height: box},
        {transform: [{rotate: `${angle}deg`}]},
        fade,
      ]}
    >
      <Chevrons place={place} isDashed={isOpen} />
    </Animated.View>
  )
}

function Chevrons({place, isDashed}: {place: WalkerPlace; isDashed: boolean}) {
  const {thick, pad} = strokeSize(place.reach)
  // Two dashed chevrons would be nothing but dots.
  const strokes = strokesOf(place, place.double && !isDashed)
  const faces = isDashed ? strokes.flatMap(dashesOf) : strokes
  return (
    <>
      {strokes.map((stroke, at) => (
        <Bar key={`halo${at}`} stroke={stroke} thick={thick} pad={pad} />
      ))}
      {faces.map((stroke, at) => (
        <Bar key={`face${at}`} stroke={stroke} thick={thick} isDash={isDashed} />
      ))}
    </>
  )
}

interface BarProps {
  stroke: Stroke
  thick: number
  /** With it, the light around the stroke. */
  pad?: number
  isDash?: boolean
}

function Bar({stroke, thick, pad = 0, isDash = false}: BarProps) {
  const {x, y, length, turn} = stroke
  const w = length + 2 * pad
  const h = thick + 2 * pad
  return (
    <View
      style={{
        position: 'absolute',
        left: x - w / 2,
        top: y - h / 2,
        width: w,
        height: h,
        borderRadius: isDash ? 0.5 : thick / 2 + pad,
        backgroundColor: pad > 0 ? S.grooveLip : S.sandDeep,
        opacity: pad > 0 ? WALKER.haloAlpha : 1,
        transform: [{rotate: `${turn}deg`}],
      }}
    />
  )
}

const styles = StyleSheet.create({mark: {position: 'absolute', pointerEvents: 'none'}})
