import {useEffect, useState} from 'react'
import {usePanGesture} from 'react-native-gesture-handler'
import {cancelAnimation, makeMutable, useSharedValue, withSpring} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import {useA11y} from '@/state/device/a11y'

const DRAG_SLOP = 8
/** A flick counts for where it would have come to in so many seconds. */
const AHEAD = 0.2
/** A finger that stood still for so long does not flick. */
const STILL_MS = 80

/** Glass with some weight: it is quick, and settles without a wobble. */
const TURN = {stiffness: 340, damping: 31, mass: 0.9}

export const letGoAt = makeMutable(0)
/** A finger that has moved the bar presses nothing as it lets go; a browser sees a click there, too. */
export const hasJustLetGo = () => Date.now() - letGoAt.get() < 100

interface Turning {
  toWords: boolean
  /** The width of the side that is open. */
  open: number
  /** A finger can turn the bar. */
  drags: boolean
  /** The finger has turned it. */
  onTurn: (toWords: boolean) => void
}

/** From 0, with the seats open, to 1, with the words open. The UI thread moves both sides by it. */
export function useTurn({toWords, open, drags, onTurn}: Turning) {
  const reading = useReading()
  const {reduceMotionEnabled} = useA11y()
  const to = toWords ? 1 : 0
  const at = useSharedValue(to)
  // Counts the times that a finger let go: the bar settles where it belongs by then.
  const [letGo, setLetGo] = useState(0)
  useEffect(() => {
    at.set(reduceMotionEnabled ? to : withSpring(to, TURN))
  }, [at, to, letGo, reduceMotionEnabled])

  const settle = (next: boolean) => {
    if (next !== toWords) onTurn(next)
    setLetGo(times => times + 1)
  }
  const way = -reading.sign / open
  const start = useSharedValue(0)
  const movedAt = useSharedValue(0)
  const pan = usePanGesture({
    enabled: drags,
    activeOffsetX: [-DRAG_SLOP, DRAG_SLOP],
    failOffsetY: [-DRAG_SLOP, DRAG_SLOP],
    onActivate: () => {
      'worklet'
      cancelAnimation(at)
      start.set(at.get())
    },
    onUpdate: ({translationX}) => {
      'worklet'
      at.set(Math.min(1, Math.max(0, start.get() + way * translationX)))
      movedAt.set(Date.now())
    },
    onDeactivate: ({velocityX}) => {
      'worklet'
      letGoAt.set(Date.now())
      const isFlick = Date.now() - movedAt.get() < STILL_MS
      scheduleOnRN(settle, at.get() + (isFlick ? AHEAD * way * velocityX : 0) > 0.5)
    },
  })
  return {at, pan}
}
