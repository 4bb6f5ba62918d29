/*
 * Shows one's own stream in a small window that follows a drag and springs into one of four
 * corners when let go. The window's upper left point, its corner and the limits are kept in shared
 * values, which the gesture's worklets can read and write without a render. On release cornerAfter
 * picks the corner and placeOf turns it into a point; when the limits change, an effect sends the
 * window to the new place of the same corner.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {StyleSheet} from 'react-native'
import {GestureDetector, usePanGesture} from 'react-native-gesture-handler'
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {StreamView} from '@/platform/stream-view'
import {addressOf} from '@/platform/webrtc'
import {cornerAfter, type Limits, placeOf} from './corners'
import {CALL} from './look'

const SPRING = {damping: 24, stiffness: 260, mass: 0.9}

/** One's own picture. It is dragged, and thrown into a corner. */
export function SelfView({stream, limits}: {stream: MediaStream; limits: Limits}) {
  const {t} = useLingui()
  // Taken apart so that the effect depends on the four numbers and not on the object. A parent can
  // then pass a new object with equal values without starting the springs again.
  const {left, right, upper, lower} = limits
  // In the upper corner where one reads to.
  const corner = useSharedValue(useReading().either(1, 0))
  const held = useSharedValue(limits)
  // Counts on the first render only, since a shared value keeps what it began with. The window
  // thus stands in its corner from the start.
  const start = placeOf(corner.get(), limits)
  const x = useSharedValue(start.x)
  const y = useSharedValue(start.y)
  const from = useSharedValue(start)

  // On mount the target is where the window already stands. Later, a window in corner 1 whose
  // right limit goes from 240 to 500 slides to x = 500.
  useEffect(() => {
    const now = {left, right, upper, lower}
    held.set(now)
    const to = placeOf(corner.get(), now)
    x.set(withSpring(to.x, SPRING))
    y.set(withSpring(to.y, SPRING))
  }, [left, right, upper, lower, held, corner, x, y])

  const pan = usePanGesture({
    onActivate: () => {
      'worklet'
      // A spring may still be running, so it is stopped before the place is read. The gesture's
      // translation counts from its own start and is added to this point, so a window caught in
      // flight doesn't jump.
      cancelAnimation(x)
      cancelAnimation(y)
      from.set({x: x.get(), y: y.get()})
    },
    onUpdate: ({translationX, translationY}) => {
      'worklet'
      x.set(from.get().x + translationX)
      y.set(from.get().y + translationY)
    },
    onDeactivate: ({velocityX, velocityY}) => {
      'worklet'
      const limits = held.get()
      // Stored and not just used for this throw, because the effect reads it when the limits
      // change.
      corner.set(cornerAfter({x: x.get(), y: y.get(), velocityX, velocityY}, limits))
      const to = placeOf(corner.get(), limits)
      // The spring takes over the speed of the finger, so the window flies on instead of starting
      // from rest.
      x.set(withSpring(to.x, {...SPRING, velocity: velocityX}))
      y.set(withSpring(to.y, {...SPRING, velocity: velocityY}))
    },
  })
  const place = useAnimatedStyle(() => ({
    transform: [{translateX: x.get()}, {translateY: y.get()}],
  }))
  return (
    <GestureDetector gesture={pan} touchAction="none">
      <Animated.View
        testID="selfView"
        role="img"
        accessibilityLabel={t`Your picture`}
        style={[styles.frame, place]}
      >
        <StreamView isMirrored isMuted isAbove address={addressOf(stream)} style={styles.picture} />
      </Animated.View>
    </GestureDetector>
  )
}

/**
 * Top and left stay 0 because the transform alone moves the window: x and y count from the
 * parent's upper left corner.
 */
const styles = StyleSheet.create({
  frame: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: CALL.PIP_W,
    height: CALL.PIP_H,
    borderRadius: CALL.PIP_RADIUS,
    overflow: 'hidden',
    backgroundColor: CALL.nightMid,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: CALL.glassEdge,
  },
  picture: {flex: 1},
})
