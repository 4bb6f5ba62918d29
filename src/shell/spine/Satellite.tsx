/*
 * Draws children that rise out of the bar and sink back once they are gone. The last children stay
 * in state, so that there is something to show on the way out, and a closing move that runs to its
 * end clears them. Place and size follow one shared value, opacity another.
 */
import {type ReactNode, useEffect, useState} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {SPINE} from '@/components/spine/geometry'
import {useA11y} from '@/state/device/a11y'

/** How far a pill above the bar drops as it comes and goes: into the bar. */
const NEW_CHAT_DROP = SPINE.PILL_H

const IN = {duration: 220, easing: Easing.out(Easing.cubic)}
const FADE_IN = {duration: 160}
const OUT = {duration: 170, easing: Easing.in(Easing.cubic)}
const FADE_OUT = {duration: 150, easing: Easing.in(Easing.quad)}

interface Props {
  /** Gone once this is null. */
  children: ReactNode
  style?: StyleProp<ViewStyle>
}

/** Something that rises out of the bar, and sinks back into it. */
export function Satellite({children, style}: Props) {
  const {reduceMotionEnabled} = useA11y()
  const [kept, setKept] = useState(children)
  // Null is passed over here, so the old children last through the closing move.
  if (children && children !== kept) setKept(children)
  const isOut = Boolean(children)

  const out = useSharedValue(0)
  const seen = useSharedValue(0)
  useEffect(() => {
    const to = isOut ? 1 : 0
    const gone = () => setKept(null)
    seen.set(withTiming(to, isOut ? FADE_IN : FADE_OUT))
    const move = reduceMotionEnabled ? {duration: FADE_OUT.duration} : isOut ? IN : OUT
    out.set(
      withTiming(to, move, finished => {
        // A move that is cut short reports finished as false, so children that come back midway
        // are not cleared by the earlier close.
        if (finished && !isOut) scheduleOnRN(gone)
      }),
    )
  }, [isOut, out, seen, reduceMotionEnabled])
  const motion = useAnimatedStyle(() => {
    // Halfway, at k = 0.5, the view is 0.8 wide and 0.7 high; with reduced motion k stays 1 and
    // only the opacity changes.
    const k = reduceMotionEnabled ? 1 : out.get()
    return {
      opacity: seen.get(),
      transform: [
        {translateY: (1 - k) * NEW_CHAT_DROP},
        {scaleX: 0.6 + 0.4 * k},
        {scaleY: 0.4 + 0.6 * k},
      ],
    }
  })
  return kept && <Animated.View style={[style, motion]}>{kept}</Animated.View>
}
