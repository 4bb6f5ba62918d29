import {useEffect, useEffectEvent, useRef} from 'react'
import {
  cancelAnimation,
  Easing,
  ReduceMotion,
  type SharedValue,
  withTiming,
} from 'react-native-reanimated'

interface Options {
  progress: SharedValue<number>
  /** Changes with each look. */
  look: number
  /** How long the story stays; nothing for a video, which has a length of its own. */
  ms: number | undefined
  runs: boolean
  onEnd: () => void
}

/** Moves the line of a picture, which stands still while the story does. */
export function useStoryClock({progress, look, ms, runs, onEnd}: Options) {
  const spent = useRef(0)
  const end = useEffectEvent(onEnd)
  useEffect(() => {
    spent.current = 0
    progress.set(0)
  }, [progress, look])

  useEffect(() => {
    if (!ms || !runs) return
    const since = Date.now()
    const left = Math.max(0, ms - spent.current)
    // The line is a clock, no decoration.
    const line = {duration: left, easing: Easing.linear, reduceMotion: ReduceMotion.Never}
    progress.set(withTiming(1, line))
    const timer = setTimeout(end, left)
    return () => {
      clearTimeout(timer)
      cancelAnimation(progress)
      spent.current += Date.now() - since
    }
  }, [progress, look, ms, runs])
}
