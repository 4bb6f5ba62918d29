import {type ReactNode, useEffect, useEffectEvent, useState} from 'react'
import {StyleSheet, useWindowDimensions} from 'react-native'
import {type PanGesture, usePanGesture} from 'react-native-gesture-handler'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {Layer} from '@/components/layer/Layer'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useBlackWindow} from '@/screens/videos/VideoFeed/useBlackWindow'
import {navigationRef} from '@/state/shell/navigation/ref'

interface Props {
  testID: string
  isOpen: boolean
  /** What goes on in the room goes on while it is small. */
  isKept?: boolean
  /** It makes way: for the back button, a link, or a page that opens behind it. */
  leave: () => void
  onGone?: () => void
  /** `pan` is for the part by which a finger can pull it down. */
  children: (pan: PanGesture) => ReactNode
}

const MOVE = {duration: 280, easing: Easing.out(Easing.cubic)}
const BACK = {duration: 180, easing: Easing.out(Easing.cubic)}
const SLOP = 12
/** Pulled down so far, or flung, it becomes small. */
const FAR = 120
const FLICK = 700

/** The room of a live that goes on while one uses the app. It comes up over whatever page is open. */
export function RoomOverApp({testID, isOpen, isKept = false, leave, onGone, children}: Props) {
  const {height} = useWindowDimensions()
  const [isShown, setShown] = useState(isOpen)
  if (isOpen && !isShown) setShown(true)
  useBlackWindow(isOpen)

  const pulled = useSharedValue(height)
  const makeWay = useEffectEvent(leave)
  const settled = useEffectEvent(() => {
    if (isOpen) return
    setShown(false)
    onGone?.()
  })
  useEffect(() => {
    if (!isOpen) dismissKeyboard()
    pulled.set(withTiming(isOpen ? 0 : height, MOVE))
    let stop = () => {}
    const timer = setTimeout(() => {
      settled()
      if (isOpen) stop = onNextPage(makeWay)
    }, MOVE.duration)
    return () => {
      clearTimeout(timer)
      stop()
    }
  }, [isOpen, pulled, height])
  const pan = usePanGesture({
    activeOffsetY: SLOP,
    failOffsetX: [-SLOP, SLOP],
    onUpdate: ({translationY}) => {
      'worklet'
      pulled.set(Math.max(0, translationY))
    },
    onDeactivate: ({translationY, velocityY}) => {
      'worklet'
      if (translationY > FAR || velocityY > FLICK) scheduleOnRN(leave)
      else pulled.set(withTiming(0, BACK))
    },
  })
  const place = useAnimatedStyle(() => ({transform: [{translateY: pulled.get()}]}))

  if (!isShown && !isKept) return null
  return (
    <Layer fills isOpen={isOpen} leave={leave}>
      <Animated.View
        testID={testID}
        style={[StyleSheet.absoluteFill, place, !isShown && styles.away]}
      >
        {children(pan)}
      </Animated.View>
    </Layer>
  )
}

/** Calls once another page is in front than now. */
function onNextPage(act: () => void) {
  const keyNow = () => navigationRef.getCurrentRoute()?.key
  const before = keyNow()
  return navigationRef.addListener('state', () => {
    if (keyNow() !== before) act()
  })
}

const styles = StyleSheet.create({away: {display: 'none'}})
