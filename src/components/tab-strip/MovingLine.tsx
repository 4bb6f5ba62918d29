import {StyleSheet} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {
  ARROW_HALF,
  along,
  arrowAt,
  centresOf,
  type Frame,
  LINE_H,
  restOf,
  underlineAt,
} from './line'

/** The places of a row's tabs. Each reports its own as it is laid out. */
export function useTabFrames() {
  const frames = useSharedValue<readonly (Frame | undefined)[]>([])
  const report = (index: number, {x, width}: Frame) =>
    frames.modify(now => {
      'worklet'
      const next = [...now]
      next[index] = {x, width}
      return next as never
    })
  return {frames, report}
}

/** The way of the current or the last move between tabs. */
function useTravelDir(at: SharedValue<number>) {
  const dir = useSharedValue(0)
  useAnimatedReaction(
    () => at.get(),
    (now, before) => {
      // A whole page at once is no move: the row was set to it.
      if (before === null || now === before || Math.abs(now - before) >= 1) return
      dir.set(now > before ? 1 : -1)
    },
  )
  return dir
}

interface Props {
  frames: SharedValue<readonly (Frame | undefined)[]>
  count: number
  /** The pager's position in tabs. */
  at: SharedValue<number>
  color: string | SharedValue<string>
  bottom: number
  /** Its opacity beyond what the tabs themselves decide. */
  shown?: SharedValue<number>
  /** How far it has sunk out of its place. */
  drop?: SharedValue<number>
  /** It is as wide as so much of its tab, and not the same under all. */
  share?: number
  /** The pager has yet to move: there is no way to show. */
  isStill?: boolean
}

/** The line under a row of tabs, with an arrowhead that shows the way while it moves. */
export function MovingLine({isStill = false, ...place}: Props) {
  const {frames, count, at, color, bottom, shown, drop, share} = place
  const {sign} = useReading()
  const dir = useTravelDir(at)
  const line = useAnimatedStyle(() => {
    const centres = centresOf(frames.get(), count)
    if (!centres) return {opacity: 0}
    const way = sign * dir.get()
    const rest = restOf(frames.get(), count, at.get(), share)
    const {left, width} = underlineAt(along(centres, at.get()), at.get(), way, rest)
    return {
      opacity: shown ? shown.get() : 1,
      backgroundColor: typeof color === 'string' ? color : color.get(),
      width,
      transform: [{translateX: left}, {translateY: drop ? drop.get() : 0}],
    }
  })
  return (
    <>
      <Animated.View testID="tabLine" style={[styles.line, {bottom}, line]} />
      {!isStill && <Arrow {...place} dir={dir} />}
    </>
  )
}

function Arrow({
  frames,
  count,
  at,
  color,
  bottom,
  shown,
  drop,
  share,
  dir,
}: Props & {dir: SharedValue<number>}) {
  const {sign} = useReading()
  const arrow = useAnimatedStyle(() => {
    const centres = centresOf(frames.get(), count)
    if (!centres) return {opacity: 0}
    const way = sign * dir.get()
    const {left, depth, opacity} = arrowAt(
      along(centres, at.get()),
      at.get(),
      dir.get(),
      way,
      restOf(frames.get(), count, at.get(), share),
    )
    return {
      opacity: opacity * (shown ? shown.get() : 1),
      borderLeftWidth: depth,
      borderLeftColor: typeof color === 'string' ? color : color.get(),
      transform: [{translateX: left}, {translateY: drop ? drop.get() : 0}, {scaleX: way || 1}],
    }
  })
  return <Animated.View style={[styles.arrow, {bottom: bottom + LINE_H / 2 - ARROW_HALF}, arrow]} />
}

const styles = StyleSheet.create({
  line: {
    position: 'absolute',
    left: 0,
    height: LINE_H,
    borderRadius: LINE_H / 2,
    pointerEvents: 'none',
  },
  arrow: {
    position: 'absolute',
    left: 0,
    width: 0,
    height: 0,
    borderTopWidth: ARROW_HALF,
    borderBottomWidth: ARROW_HALF,
    borderTopColor: 'transparent',
    borderBottomColor: 'transparent',
    pointerEvents: 'none',
  },
})
