import type {ReactNode} from 'react'
import Animated, {FadeIn, FadeOut, LinearTransition} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** One line of what a handle still lacks. It fades in and out, and the others close up. */
export const Requirement = ({children}: {children?: ReactNode}) => (
  <Animated.View entering={FadeIn} exiting={FadeOut} layout={LinearTransition} style={a.w_full}>
    {children}
  </Animated.View>
)

export function RequirementText({children}: {children?: ReactNode}) {
  const {palette} = useTheme()
  const reading = useReading()
  return (
    <Text style={[a.text_sm, {color: palette.negative_600}, reading.textStart]}>{children}</Text>
  )
}
