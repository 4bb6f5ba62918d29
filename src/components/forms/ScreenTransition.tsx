import {type ReactNode, useEffect, useState} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import Animated, {Easing, FadeOut, SlideInLeft, SlideInRight} from 'react-native-reanimated'
import {useKitRTL} from '@/components/kit/direction'

export type Direction = 'Forward' | 'Backward'

/** By then the second of two quick taps has come. */
const SECOND_TAP_MS = 300

/** Whether `step` has only just come. A second tap on what led to it is not meant for what now lies there. */
export function useJustCame(step: number): boolean {
  const [settled, setSettled] = useState<number>()
  useEffect(() => {
    const timer = setTimeout(() => setSettled(step), SECOND_TAP_MS)
    return () => clearTimeout(timer)
  }, [step])
  return settled !== step
}

interface Props {
  direction: Direction
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** A form that takes the place of another: it slides in from where reading goes on, or came from. */
export function ScreenTransition({direction, style, children}: Props) {
  const fromRight = (direction === 'Forward') !== useKitRTL()
  const slide = fromRight ? SlideInRight : SlideInLeft
  const isNew = useJustCame(0)
  return (
    <Animated.View
      entering={slide.easing(Easing.out(Easing.exp))}
      exiting={FadeOut.duration(90)}
      style={[style, isNew && {pointerEvents: 'none'}]}
    >
      {children}
    </Animated.View>
  )
}
