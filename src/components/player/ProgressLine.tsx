/*
 * Draws a rail with the heard part filled in, and makes it a slider for fingers and screen
 * readers. The fill follows shared values from the scrub module, while the spoken values come from
 * useShownTime through React. The width measured at layout goes into the value that useScrub hands
 * out, and the fill's offset is worked out from it.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {GestureDetector, useSimultaneousGestures} from 'react-native-gesture-handler'
import Animated, {useAnimatedStyle, useDerivedValue, withTiming} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {SKIP_SECONDS} from '@/lib/player/limits'
import {formatTime} from '@/lib/player/time'
import {usePlayerOrders} from '@/state/player/usePlayerOrders'
import {heldAt, useScrub, useShownProgress} from './scrub'
import {useShownTime} from './useShownTime'

interface Props {
  /** Of what was heard, and of the rest. */
  ink: string
  rail: string
  /** How high it is, and where a finger finds it. */
  height?: number
  /**
   * The height of the box that takes the gestures, with the line centred in it. The defaults leave
   * 14 free above and below a line of 4.
   */
  touch?: number
}

/** How far the voice is. A finger along it, or a tap, moves the voice. */
export function ProgressLine({ink, rail, height = 4, touch = 32}: Props) {
  const {t} = useLingui()
  const {sign} = useReading()
  const {pan, tap, width} = useScrub()
  const {position, length} = useShownTime()
  // Serves the screen reader's two actions, which move by a fixed number of seconds and not by a
  // share of the length.
  const {skip} = usePlayerOrders()
  const progress = useShownProgress()
  // A negative heldAt means that no finger holds the line. While one does, this goes to 1 and the
  // line doubles in height, from 4 to 8 by default, without moving what is around it.
  const held = useDerivedValue(() => withTiming(heldAt.get() < 0 ? 0 : 1, {duration: 140}))
  const thick = useAnimatedStyle(() => ({transform: [{scaleY: 1 + held.get()}]}))
  // The fill is as wide as the rail and is pushed back by the part not yet heard. At a quarter of
  // a rail 300 wide, with a sign of 1, it moves by -225 and 75 remain in sight; a sign of -1
  // pushes it the other way.
  const done = useAnimatedStyle(() => ({
    transform: [{translateX: -sign * (1 - progress.get()) * width.get()}],
  }))
  return (
    <GestureDetector gesture={useSimultaneousGestures(pan, tap)}>
      <View
        accessible
        role="slider"
        testID="playerLine"
        accessibilityLabel={t`Place in the recording`}
        aria-valuemin={0}
        aria-valuemax={length}
        aria-valuenow={position}
        aria-valuetext={formatTime(position)}
        accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
        onAccessibilityAction={({nativeEvent}) =>
          skip(nativeEvent.actionName === 'increment' ? SKIP_SECONDS : -SKIP_SECONDS)
        }
        onLayout={({nativeEvent}) => width.set(nativeEvent.layout.width)}
        style={[styles.touch, {height: touch}]}
      >
        <Animated.View
          style={[styles.line, {height, borderRadius: height / 2, backgroundColor: rail}, thick]}
        >
          <Animated.View style={[StyleSheet.absoluteFill, {backgroundColor: ink}, done]} />
        </Animated.View>
      </View>
    </GestureDetector>
  )
}

/**
 * The hidden overflow is what cuts off the pushed-out part of the fill; without it the bar would
 * stick out beside the rail.
 */
const styles = StyleSheet.create({
  touch: {justifyContent: 'center'},
  line: {overflow: 'hidden'},
})
