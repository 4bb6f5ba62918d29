import type {ReactNode} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import Animated, {Easing, FadeOut, SlideInLeft, SlideInRight} from 'react-native-reanimated'
import {useKitRTL} from '@/components/kit/direction'

export type Direction = 'Forward' | 'Backward'

interface Props {
  direction: Direction
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** A form that takes the place of another: it slides in from where reading goes on, or came from. */
export function ScreenTransition({direction, style, children}: Props) {
  const fromRight = (direction === 'Forward') !== useKitRTL()
  const slide = fromRight ? SlideInRight : SlideInLeft
  return (
    <Animated.View
      entering={slide.easing(Easing.out(Easing.exp))}
      exiting={FadeOut.duration(90)}
      style={style}
    >
      {children}
    </Animated.View>
  )
}
