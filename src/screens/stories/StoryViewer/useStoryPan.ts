import {useWindowDimensions} from 'react-native'
import {usePanGesture} from 'react-native-gesture-handler'
import {withSpring} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {scaleAt, wishOf} from './swipe'
import type {Place} from './useLeaving'

interface Options {
  place: Place
  isOwn: boolean
  toggleViewers: () => void
  handleDismiss: () => void
  onDrag: (isOn: boolean) => void
}

const SLOP = 12
const BACK = {mass: 1, damping: 20, stiffness: 300}

/** A finger draws the story down and away, or one's own up to see who saw it. */
export function useStoryPan({place, isOwn, toggleViewers, handleDismiss, onDrag}: Options) {
  const {height} = useWindowDimensions()
  const {offset, scale, opacity} = place
  return usePanGesture({
    activeOffsetY: [-SLOP, SLOP],
    failOffsetX: [-2 * SLOP, 2 * SLOP],
    onActivate: () => {
      'worklet'
      scheduleOnRN(onDrag, true)
    },
    onUpdate: ({translationY}) => {
      'worklet'
      const part = Math.min(1, Math.max(0, translationY) / height)
      offset.set(part * height)
      scale.set(scaleAt(part))
      opacity.set(1 - part)
    },
    onDeactivate: event => {
      'worklet'
      const wish = wishOf(event, isOwn)
      if (wish === 'close') return scheduleOnRN(handleDismiss)
      if (wish === 'viewers') scheduleOnRN(toggleViewers)
      offset.set(withSpring(0, BACK))
      scale.set(withSpring(1, BACK))
      opacity.set(withSpring(1, BACK))
    },
    onFinalize: () => {
      'worklet'
      scheduleOnRN(onDrag, false)
    },
  })
}
