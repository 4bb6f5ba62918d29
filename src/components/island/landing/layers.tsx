/*
 * Draws what is seen while an island turns into a screen. If the landing key has a target, its
 * pieces travel there from the island. If it has none, a stored picture of the page fades in where
 * the page was measured. Both follow `exitGrow` and place parts by their window coordinates.
 */
import {StyleSheet, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {
  copyOf,
  isDrawn,
  isLandingOff,
  type Landing,
  type LandingPart,
  type LandingRect,
  landingParts,
  landingTarget,
  MAIN_PART,
  PICTURE_PART,
  rectOf,
  useIsLandingPictured,
  useLandingVersion,
} from '@/state/shell/islands/landing'
import {fade, flight, LANDING_CONTENT_IN} from './fades'

interface LayerProps {
  landing: Landing
  exitGrow: SharedValue<number>
}

/** The piece on its way from the island to the screen, above both. */
export function LandingLayer({landing, exitGrow}: LayerProps) {
  useLandingVersion()
  const target = landingTarget(landing.key)
  return target ? <Flying landing={landing} exitGrow={exitGrow} target={target} /> : null
}

function Flying({landing, exitGrow, target}: LayerProps & {target: LandingRect}) {
  const {key, node, source} = landing
  // The box already lies at the target, and the transform shifts it back towards the source. With
  // source y 700, target y 100 and `grow` 0.25, it is 450 lower, at scale 0.925 and opacity about
  // 0.81.
  const moving = useAnimatedStyle(() => {
    const grow = exitGrow.get()
    const {x, y, scale} = flight(grow, source, target)
    return {
      opacity: fade(grow, LANDING_CONTENT_IN),
      transform: [{translateX: x}, {translateY: y}, {scale}],
    }
  })
  const isPictured = useIsLandingPictured(key)
  // A picture shows the whole page, so it flies alone. Without one, `node` stands for the main
  // part, which is left out here so that it isn't drawn twice.
  const others = [...landingParts(key)].filter(([name]) =>
    isPictured ? name === PICTURE_PART : name !== MAIN_PART,
  )
  return (
    <Animated.View
      style={[styles.flying, {left: target.x, top: target.y, width: target.width}, moving]}
    >
      {!isPictured && node}
      {others.map(([name, part]) => (
        <Placed key={name} part={part} from={target} />
      ))}
    </Animated.View>
  )
}

function Placed({part, from}: {part: LandingPart; from: {x: number; y: number}}) {
  const rect = rectOf(part)
  if (!rect || !isDrawn(part)) return null
  const {x, y, width} = rect
  // Window coordinates become the parent's: a part at x 40 in a box at x 16 gets left 24.
  return (
    <View style={[styles.placed, {left: x - from.x, top: y - from.y, width}]}>{copyOf(part)}</View>
  )
}

const WINDOW = {x: 0, y: 0}

/** The page as it was last seen, for a destination that no flight can land on. */
export function LandingPicture({
  landingKey,
  exitGrow,
}: {
  landingKey?: string
  exitGrow: SharedValue<number>
}) {
  useLandingVersion()
  const coming = useAnimatedStyle(() => ({opacity: fade(exitGrow.get(), LANDING_CONTENT_IN)}))
  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!landingKey || isLandingOff(landingKey) || landingTarget(landingKey)) return null
  const picture = landingParts(landingKey).get(PICTURE_PART)
  if (!picture) return null
  return (
    <Animated.View style={[styles.placed, WINDOW_BOX, coming]}>
      <Placed part={picture} from={WINDOW} />
    </Animated.View>
  )
}

const WINDOW_BOX = {top: 0, left: 0} as const
const styles = StyleSheet.create({
  flying: {position: 'absolute', pointerEvents: 'none'},
  placed: {position: 'absolute', pointerEvents: 'none'},
})
