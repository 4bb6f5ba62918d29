import {type ReactNode, useState} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  type DerivedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {ScrollProvider, useScrollHandlers} from '@/components/List/ScrollProvider'
import {useTheme} from '@/components/theme'

interface Props {
  /** How far down the list they stand. */
  at: number
  /** Where they stop, in points from the top of the view. */
  top: DerivedValue<number>
  lanes: ReactNode
  children: ReactNode
}

/** Holds a copy of the lanes at the top once those in the list have scrolled by. */
export function StickyLanes({at, top, lanes, children}: Props) {
  const {atoms} = useTheme()
  const outer = useScrollHandlers()
  const scrolled = useSharedValue(0)
  const [isStuck, setStuck] = useState(false)
  useAnimatedReaction(
    () => at > 0 && scrolled.get() > at - top.get(),
    (now, before) => {
      if (now !== before) scheduleOnRN(setStuck, now)
    },
  )
  const place = useAnimatedStyle(() => ({transform: [{translateY: top.get()}]}))
  return (
    <ScrollProvider
      {...outer}
      onScroll={(event, context) => {
        'worklet'
        outer.onScroll?.(event, context)
        scrolled.set(event.contentOffset.y)
      }}
    >
      {children}
      {isStuck && (
        <Animated.View style={[styles.held, atoms.bg, atoms.border_contrast_low, place]}>
          {lanes}
        </Animated.View>
      )}
    </ScrollProvider>
  )
}

const styles = StyleSheet.create({
  held: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    paddingVertical: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
})
