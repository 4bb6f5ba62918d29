import {type ReactNode, useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {OPENING_GAP} from '@/state/stories/stories-flight/tray-metrics'
import {HEAD_TOP} from './geometry'

/** How far a sentence drops on its way out. */
const RISE = 64
const LEAVE = {duration: 300, easing: Easing.linear}
const COME = {duration: 240, easing: Easing.out(Easing.cubic)}

interface Props {
  /** Its tab is the one in front, or about to be. */
  isShown: boolean
  minHeight: number
  onHeight: (height: number) => void
  children?: ReactNode
}

/** The sentence of a tab. It drops and fades as that of another tab takes its place. */
export function LeavingSentence({isShown, minHeight, onHeight, children}: Props) {
  const gone = useSharedValue(isShown ? 0 : 1)
  useEffect(() => gone.set(withTiming(isShown ? 0 : 1, isShown ? COME : LEAVE)), [gone, isShown])
  const motion = useAnimatedStyle(() => {
    const left = 1 - gone.get()
    // It comes where it stays, and only leaves downwards.
    return {opacity: left, transform: [{translateY: isShown ? 0 : (1 - left ** 3) * RISE}]}
  })
  return (
    <Animated.View
      aria-hidden={!isShown}
      style={[styles.place, {pointerEvents: isShown ? 'auto' : 'none'}, motion]}
    >
      <View
        onLayout={({nativeEvent}) => onHeight(nativeEvent.layout.height)}
        // In a browser, what lets taps through to its children would also wake those of a sentence that has left.
        style={[minHeight > 0 && [styles.head, {minHeight}], !isShown && styles.left]}
      >
        {children}
      </View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  place: {position: 'absolute', top: 0, left: 0, right: 0},
  head: {paddingTop: HEAD_TOP, paddingBottom: OPENING_GAP, pointerEvents: 'box-none'},
  left: {pointerEvents: 'none'},
})
