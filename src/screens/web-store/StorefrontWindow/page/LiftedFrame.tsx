import {type ReactNode, useEffect, useRef, useState} from 'react'
import {type HostInstance, useWindowDimensions, View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {atoms as a} from '@/components/theme'
import {PageFrame} from './pieces'

interface Props {
  /** How much of the window's lower part is covered. */
  covered: number
  children: ReactNode
}

const MOTION = {duration: 240, easing: Easing.out(Easing.cubic)}
const GAP = 12
/** So much of a page shows what its large picture says, and the button in it. */
const TOP = 600
const WHOLE = {scale: 1, height: undefined as number | undefined}

/** The page's card. What covers its lower part makes it smaller, so that the top of the page stays in sight. */
export function LiftedFrame({covered, children}: Props) {
  const place = useRef<HostInstance>(null)
  const window = useWindowDimensions()
  const [{scale, height}, setSize] = useState(WHOLE)
  const shown = useSharedValue(1)
  useEffect(() => {
    if (!covered) return setSize(WHOLE)
    place.current?.measureInWindow((_x, top, _width, before) => {
      const height = Math.max(before, TOP)
      const free = window.height - covered - GAP - top
      setSize({height, scale: Math.max(0.3, Math.min(1, free / height))})
    })
  }, [covered, window.height])
  useEffect(() => shown.set(withTiming(scale, MOTION)), [scale, shown])
  const lifted = useAnimatedStyle(() => ({transform: [{scale: shown.get()}]}))
  return (
    <View style={[a.flex_1, a.px_lg]}>
      <View ref={place} collapsable={false} style={a.flex_1}>
        <Animated.View style={[height ? {height} : a.flex_1, {transformOrigin: 'top'}, lifted]}>
          <PageFrame>{children}</PageFrame>
        </Animated.View>
      </View>
    </View>
  )
}
